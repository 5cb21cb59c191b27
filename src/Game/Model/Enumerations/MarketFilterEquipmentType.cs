/*
 * Narrows a market search for equipment by slot, or to pets.
 */
namespace Quorvane.Game;

public enum MarketFilterEquipmentType
{
    All, Head, Body, Legs, Weapon, Accessory, Pet,
}
