/*
 * Numbers the platforms by position, with Unknown at 0. Inserting or moving a name shifts the
 * later ones, and numbers already kept elsewhere would then mean another platform.
 */
namespace Quorvane.Game;

public enum PlatformType
{
    Unknown, GooglePlay, Steam, iOS, Facebook, Twitter, CloudPlatformA, NowGG, ChinaGame, TapTap, TapTap_PartnerA,
    TapTap_PartnerB, ChinaGame_iOS, QuickSDK, ChinaGame_PC, ChinaGame_Android, TapTap_Tiktok, TapTap_PartnerC,
    TapTap_Android1, TapTap_Android2, TapTap_Android3, TapTap_Android4, TapTap_Android5, TapTap_Android6,
    TapTap_Android7, TapTap_Android8, TapTap_Android9, TapTap_Android10, ChinaGame_PartnerA, ChinaGame_PartnerB,
}
