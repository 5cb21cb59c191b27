/*
 * Holds the numbers of particular items as compile-time constants, which case labels can use too;
 * a changed value reaches other assemblies only when they are compiled again.
 */
namespace Quorvane.Screens;

/// <summary>Items of the world that pictures show.</summary>
internal static class SampleItems
{
    public const int SeekerMissile = 10, DeckGuard = 30;
    public const int BoardingArmor = 43, LuckyAmulet = 47, ShipsCat = 48, JumpPack = 49, PatientSlime = 10012;
    public const int TornSandbags = 58, ScrapAlloy = 60, Circuit = 61, LongRifle = 64, IronHandshake = 66;
    public const int WishingCrate = 67, SupplyCrate = 70, GoldCrate = 71, SmallParcel = 10002, ScratchCard = 131;
    public const int NewNamePlate = 77, HeartSticker = 82, MidnightWrap = 91, StrongCoffee = 377;
}
