/** A page size above any real number of classes or pupils, so that one request returns them all. */
export const everybody = { pageNum: 1, pageSize: 99999 };
