/** No school has more classes, and no class more pupils. */
export const everybody = { pageNum: 1, pageSize: 99999 };
