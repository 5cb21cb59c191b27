/*
 * Names the item filters; an unset value means ALL, being zero.
 */
namespace Quorvane.Game;

public enum ItemFilter { ALL = 0, EQP, HEA, BOD, LEG, WEP, ACC, PET, RES, MAT, IMU, ITM, PRZ, MOD, COS, AI, BP }
