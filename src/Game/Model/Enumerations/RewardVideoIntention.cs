/*
 * Lists what watching a reward video can be for.
 */
namespace Quorvane.Game;

public enum RewardVideoIntention
{
    None, Vorazir, RushRoomConstruction, RushRoomManufacture, RushResearch, RushShipUpgrade, MiningBoost, BoostGauge,
    RepairShipHp,
}
