/*
 * Records daily rewards as bits in one number: Box with HeroCrew is 5. Zero has no name.
 */
namespace Quorvane.Game;

[Flags]
public enum DailyRewardStatus
{
    Box = 1, CommonCrew = 2, HeroCrew = 4, Cargo1 = 8, Cargo2 = 16, Cargo3 = 32, Cargo4 = 64, StarbaseCash = 128,
    StarbaseRaid = 256, FreeShipHullRepair = 512, FreeShipHullRepairSubscription = 1024, ShipHullRepairViaAd = 2048,
}
