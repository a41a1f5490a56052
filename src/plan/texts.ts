export const loginWanted = '因该界面涉及个人信息，请您登录后再使用';
