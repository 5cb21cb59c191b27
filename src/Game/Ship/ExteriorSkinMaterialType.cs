/*
 * Material choices for an exterior skin; an unset field means ShareWithShip.
 */
namespace Quorvane.Game;

public enum ExteriorSkinMaterialType { ShareWithShip = 0, UberRainbow = 1 }
