namespace Quorvane.Pictures;

/// <summary>
/// The small signs that the world's records and the panels ask for by key: "key=glyph" in a row for each size.
/// </summary>
public static class SignSheet
{
    private const string Stats =
        "HP=heart ATK=sword PILOT=joystick REPAIR=wrench WEAPON=target SCI=research ENGINE=engine STA=battery ABILITY=ability " +
        "RST=fireShield DEF=shield XP=xp Unknown=question";

    private const string Points =
        "HP=heart ATK=sword PLT=joystick RPR=wrench WPN=target SCI=research ENG=engine STA=battery ABL=ability Unknown=question";

    private const string Skills =
        "FirstAid=medical HealingRain=drop CaptainCommand=crown CriticalHack=chip UrgentRepair=wrench Disassemble=hammer LethalGas=poison " +
        "AimmingWeakness=target SetFireLighter=bomb ice=ice fire=fire Invulnerability=shield ProtectRoom=fireShield Bloodlust=heart " +
        "PoisonGas=gas Poison=skull";

    private const string Small =
        "iconFuel=gas iconMineral=mineral iconCash=gem iconCash2=gemBlue Supply_Icon=supply Tour_Point_Icon=point TourPoint_Star_icon=star " +
        "BF_Point=token iconTrophy=trophy trophyIcon=trophy unknown_Item_icon=question iconCrew=crew itemIcon=box iconXP=bolt iconHP=heart " +
        "iconShield=shield iconDodge=run BF_Tick=check GreenTick=check Icon_RedCross=cross AISettingButtonTick=check AISettingButtonCross=cross " +
        "InvalidIcon=warning VisibilityIcon=eye VisibilityOffIcon=eyeOff clock=clock TimeIconSmall=clock characterLevelUpSign=up " +
        "LevelDown_icon=down WalkSpeed_Icon=walk RunSpeed_Icon=run FavouriteLock_On=lock FavouriteLock_OFF=unlock immi_lock=lock " +
        "donatedIcon=gift CharacterEmojiEGG=egg Weapon_Stun_Icon=bolt Icon_Lives=shield Icon_Points=star Icon_Garrison=fleet Icon_Hp=heart " +
        "Icon_InvadeCoolDown=clock Icon_Eliminate=skull Icon_Charges=battery Icon_ShipRepair=wrench Icon_Tax=coin Icon_MarketSlot=cart " +
        "Icon_SpiceTradeSlot=sort Icon_DailyTask=calendar Icon_SkipAd=forward NewJoinIcon=addFriend InactiveIcon=sleep NoneAllianceIcon=flag " +
        "MarketPriceArrowUp=up MarketPriceArrowDown=down BoostItemsIcon_small=speedUp newsNotificationExclamationMark=warning " +
        "Skill_Reinforced=shield buttonIcon_Request=addFriend AI_Voice_On=sound AI_Voice_Off=soundOff GaugeRushIcon=speedUp " +
        "NewsTourIcon=trophy NewsBPIcon=ticket SummaryIcon_Training=training SummaryIcon_Market=cart SummaryIcon_Mine=mineral " +
        "weapon_info_button=info room_info_button=info infoMissileInfoButton=info RewardBoxSmall=gift ChatGift=gift FltChat_Gift=gift " +
        "ChatAnnounce=announce MaxReachIcon=lock PurchasedIcon=check LoginFacebookIcon=link NPCShipRewardBox=box BFButtonIcon=ticket " +
        "ItemPIcon_ScratchTicket=ticket ConstellationBadge=paint ShipLayout_ResearchIcon=copy MiningDrone_Item=craft";

    /// <summary>What the inventory sorts and filters by.</summary>
    private const string Filters =
        "ORD=sort LVL=up ID=crew RAR=star SET=friends HP=heart ATK=sword RPR=wrench ABL=ability STA=battery PLT=joystick SCI=research ENG=engine WPN=target RST=fireShield " +
        "EQP=bag HEA=cap BOD=shirt LEG=trousers WEP=gun ACC=medal PET=egg RES=mineral MAT=hammer IMU=shield ITM=box PRZ=gift MOD=bomb COS=paint AI=chip BP=room DEF=shield SUP=medical";

    private const string Large =
        "VorazirProfile=gem newMenuMissionButtonIcon=target ReturnToShipIcon=ship iconMessage=chat " +
        "newMenuCharacterButtonIcon=crew newMenuOptionButtonIcon=settings New-AI-Assistant=robot FleetGiftIcon=gift GxyTournamentIcon=trophy " +
        "drawingButton=pencil " +
        "ChallengeReward=box ChallengeRewardClaimed=boxOpen ProfileDefault=crew AmmoRecycleBoxIcon=refresh " +
        "StarSystemsIcon_Proxima01=planet PvP_Badge_Legend=crown PrinterCrateClosed=supply DropshipBoxOpen=boxOpen DropshipBoxLid=box " +
        "buttonCategoryItem=box All_itemCrate=box";

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/signs");
        Add(sheet, "Training_{0}_icon", Stats, 16);
        Add(sheet, "TrainPoint_{0}", Points, 16);
        Add(sheet, "Skill_Icon_{0}", Skills, 16);
        Add(sheet, "Filter_{0}", Filters, 16);
        Add(sheet, "{0}", Small, 16);
        Add(sheet, "{0}", Large, 24);
        return sheet;
    }

    private static void Add(Sheet sheet, string pattern, string list, int size)
    {
        foreach (string entry in list.Split(' '))
            if (entry.Split('=') is [var key, var glyph])
                sheet.Add(string.Format(System.Globalization.CultureInfo.InvariantCulture, pattern, key),
                    Glyph.Draw(glyph, size));
    }
}
