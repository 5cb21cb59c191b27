using static Quorvane.Pictures.Frame;
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// The stretched sprites that panels ask for by key. The game slices them in thirds, so every corner fits in a third.
/// </summary>
public static class FrameSheet
{
    private static readonly Tone Off = new(Navy, Coal.Toward(Ash, 40), Silver);

    public static Sheet Draw()
    {
        var sheet = new Sheet("world/sprites/frames", 512);
        Windows(sheet);
        Keys(sheet);
        Bars(sheet);
        Rows(sheet);
        return sheet;
    }

    private static void Each(Sheet sheet, string keys, Func<Canvas> draw)
    {
        foreach (string key in keys.Split(' '))
            sheet.Add(key, draw());
    }

    private static void Windows(Sheet sheet)
    {
        Each(sheet, "alertWindow formWithoutBackButton AdventureUI AdventureUI_2 NewBankWindow1 OptionFcebookBox " +
            "MainMissonBox leftSideUiFrame", () => Glass(33, 33, 4, Steel, Frost, Navy));
        sheet.Add("formWithBackButton", Glass(33, 33, 4, Steel, Frost, Navy));
        Each(sheet, "LegendaryPVPInfoFrame BankFrame_VIP", () => Glass(33, 33, 4, Amber, Straw, Navy));
        Each(sheet, "pveMissionDialog galaxy_pvp_box galaxy_pvp_singlebox BankFrame_Daily profile_background_frame " +
            "chatTextBox FriendChatBox SaleInfoItemFrame BankPromoItemBox HazardDescriptionFrame",
                () => Glass(30, 30, 2, Hull, Steel, Dusk));
        Each(sheet, "pveMissionDialogOrange BankFrame_Offer", () => Glass(30, 30, 2, Orange, Amber, Dusk));
        // Goals: reached, of the fleet, of all players.
        sheet.Add("TaskCompleteFrame", Glass(30, 30, 2, Moss, Green, Navy.Toward(Moss, 60)));
        sheet.Add("FleetObjectiveFrame", Glass(30, 30, 2, Deep, Cyan, Dusk.Toward(Deep, 35)));
        sheet.Add("NewBankWindow2", Glass(30, 30, 2, Plum, Violet, Navy.Toward(Plum, 50)));
        sheet.Add("BankFrame_Pack", Glass(30, 30, 2, Deep, Cyan, Dusk));
        // Offers: of the day, more for the money, all others. Cards like any other, told
        // apart by their edge, by the corners of what is in them, and by their button.
        foreach (var (card, corners, button, edge, shine, tone) in new[]
        {
            ("NewBankWindow_Sale", "BankItemFrame_Daily", "SpecialMissionDialogBox", Rust.Toward(Card, 30), Amber,
                Fire),
            ("BankFrame_Offer2", "BankItemFrame_Offer", "OfferBuyButton", Plum, Violet, Magic),
            ("BankFrame_Pack2", "BankItemFrame_Special", "SpecialBuyButton", Hull, Steel, Metal),
        })
            sheet.Add(card, Plane(30, Card, edge, shine, 2).Fill(Box(2, 1, 26, 1), shine.Toward(Card, 35)))
                .Add(corners, Corners(shine.Toward(edge, 40), shine)).Add(button, Key(24, 24, Lit(tone), ""));
        sheet.Add("BankFrame_Vorazir", Glass(30, 30, 2, Rust, Amber, Dusk));
        // For members only, once, any other; red would say no.
        foreach (var (kind, shine) in new[]
        {
            ("SpecialMission", Violet), ("pveMission", Amber), ("pvpMission", Cyan), ("LockedMission", Ash)
        })
        {
            sheet.Add(kind + "Frame", Glass(36, 30, 2, shine.Toward(Navy, 35), shine, Navy));
            if (kind != "LockedMission")
                sheet.Add(kind + "FrameExtend", Glass(36, 36, 2, shine.Toward(Navy, 35), shine, Navy));
        }
        sheet.Add("galaxy_info_box", Glass(60, 24, 2, Steel, Cyan, Navy))
            .Add("galaxy_info_box_extend", Glass(60, 36, 2, Steel, Cyan, Navy))
            .Add("shipUpgradeDisplayFrame", Glass(36, 36, 3, Steel, Cyan, Pitch))
            .Add("Recruit_Background", Glass(36, 96, 4, Steel, Frost, Navy))
            .Add("AIFolderFrame", Glass(36, 48, 3, Hull, Steel, Dusk))
            .Add("BuildAmmoFrame01", Glass(36, 24, 2, Hull, Steel, Dusk))
            .Add("RoomStatFrameTab01", Tab(Hull, Cyan, "")).Add("MergeTierCellLocked", Cell(20, Navy, Coal))
            .Add("MergeTierCellUnlock01",
                    new Canvas(20, 20).Fill(Box(0, 0, 20, 20) - Box(1, 1, 18, 18), new(255, 255, 255)))
            .Add("MergeTierCellUnlock02", Cell(20, Moss, Mint))
            .Add("RevengeBattleStarlogBg", Wedge()).Add("TourBattleStarlogBg", Stripes())
            .Add("TourBattleStarlog", Glass(36, 30, 2, Rust, Amber, Dusk))
            .Add("BattleLogLose", Glass(36, 30, 2, Wine, Red, Dusk));
        foreach (var (number, edge) in new[] { ("01", Steel), ("02", Amber), ("03", Violet) })
            sheet.Add("NewsFrame" + number, Glass(30, 30, 2, edge, edge.Toward(White, 50), Dusk));
    }

    private static void Keys(Sheet sheet)
    {
        void Add(string keys, Tone tone, string state = "") => Each(sheet, keys, () => Key(24, 24, tone, state));
        Add("buttonGreen MapChallenge_EnterButton StartMissionButton VorazirBuyButton", Lit(Life));
        Add("buttonGreenDisabled OpponentButtonDisabled", Off, ".disabled");
        Add("OptionMenubutton OpponentButton buttonManufactureQueue EscapeButton WargameButtonFrame " +
            "conditionCellClick RoomSkinList", Lit(Blue));
        Add("OpponentButtonActive buttonManufactureQueueClick EscapeButtonActive WargameButtonSelectFrame " +
            "RoomSkinListSelect", Lit(Blue), ".selected");
        Add("OptionMenuButtonGold FreeRushButton RushExplorationButton RoomSkinListCurrent", Lit(Fire));
        Add("CancelButton_special CancelButton_pve CancelButton_pvp", Lit(Blood));
        // Over a crew member, with its ability on it.
        sheet.Add("skill_button_standard", Key(20, 20, Lit(Blue), "")).Add("skill_button_Active",
            Key(20, 20, Lit(Blue), ".selected"));
        sheet.Add("buttonDelete", Key(20, 20, Lit(Blood), "", WidgetSheet.Cross)).Add("buttonBack",
            Key(20, 20, Lit(Blue), "", WidgetSheet.BackArrow));

        // A legend's way into battle, in the home scene's display and on a panel.
        foreach (string state in new[] { "", ".highlighted", ".pressed", ".disabled" })
            sheet.Add("LegendaryPVPButton" + state, HudSheet.Key(state, Rust.Toward(Pitch, 45), Amber.Toward(Rust, 35),
                Amber)).Add("LegendaryPVPButton2" + state, Key(24, 24, Lit(Fire), state));

        // The display of the home scene shows these as they are.
        sheet.Add("newMenuLeftSideButton", HudSheet.Pane(60, 44, Deep.Toward(Pitch, 25), Deep.Toward(Cyan, 45), Cyan))
            .Add("BoostingButton", HudSheet.Pane(24, 24, Rust.Toward(Pitch, 62), Amber.Toward(Rust, 55), Amber))
            .Add("buttonMessage", HudSheet.Pane(26, 26, Dusk, Hull, Steel))
            .Add("ButtonMessageHighlight", HudSheet.Pane(26, 26, Moss, Green, Mint));
        foreach (var (key, side, width) in new[] { ("newMenuCharacterButton", "left",
            52), ("MainMenuMiddleInventoryButton", "middle", 46), ("newMenuRoomButton", "right", 52) })
        {
            sheet.Add(key + (side == "middle" ? "Standard" : ""), HudSheet.Tab(side, width, ".pressed"));
            sheet.Add(key + "Active", HudSheet.Tab(side, width, ""));
        }
        sheet.Add("Galaxy_map_button", Tile("planet", "")).Add("AddFriendButton", Tile("addFriend", ""));
    }

    private static Canvas Tile(string glyph, string state) =>
        Key(34, 34, Lit(Blue), state).Stamp(Glyph.Draw(glyph, 24), 5, 3);

    private static void Bars(Sheet sheet)
    {
        Each(sheet, "statusBarBG shipUpgradingBarFrame upgradeShipDetailinfoBarFrame color_statusBarBG RoomStatesBar " +
            "MissionProgressEmpty", () => Groove(15, 9));
        void Add(string keys, Tone tone) => Each(sheet, keys, () => Liquid(tone));
        Add("statusBarHP upgradeBar MissionProgressFilled roomHpBar", Life);
        Add("statusBarShield shipUpgradingBar upgradeShipDetailinfoBar", Blue);
        Add("attributeBarCellDarkYellow", Gold);
        Add("roomHpBarGrey", Stone);
        // Steps of a win streak: the game tints them.
        sheet.Add("BF_PointBar1", Cell(12, Pitch, Plate)).Add("PVPDailyBar_yellow", Cell(12, Pitch, Amber))
            .Add("PVPDailyBar01", Step(1, 0)).Add("PVPDailyBar02", Step(0, 0)).Add("PVPDailyBar03", Step(0, 1));
        sheet.Add("Numbers block", Inset(15, 15, Navy)).Add("ColumnChartBar",
            new Canvas(9, 12).Solid(Box(0, 0, 9, 12, 1), Blue));
    }

    private static Canvas Step(int left, int right)
    {
        var step = Box(0, 0, 10, 4) - (Box(0, 0, left, 1) + Box(0, 3, left, 1) + Box(10 - right, 0, right, 1)
            + Box(10 - right, 3, right, 1));
        return new Canvas(10, 4).Fill(step, White).Fill(step & Box(0, 1, 10, 3), Plate);
    }

    /// <summary>A red wedge behind the badge of a row in the battle log.</summary>
    private static Canvas Wedge() => new Canvas(132, 46)
        .Fill(Poly(0, 0, 58, 0, 38, 46, 0, 46), Wine).Fill(Poly(48, 0, 58, 0, 38, 46, 28, 46), Wine.Toward(Dusk, 50))
        .Fill(Box(0, 0, 58, 1), Red);

    /// <summary>Behind a row of the tournament, one beside the other: no edge may show.</summary>
    private static Canvas Stripes()
    {
        var stripes = new Canvas(60, 60).Fill(Box(0, 0, 60, 60), Dusk);
        for (var x = 0; x < 120; x += 20)
            stripes.Fill(Poly(x, 0, x + 10, 0, x - 50, 60, x - 60, 60), Dusk.Toward(Rust, 22));
        return stripes;
    }

    private static void Rows(Sheet sheet)
    {
        Each(sheet, "Ranklist roomSelectionBG chatTagFrame LockTextBg DailySpecialTextFrame",
            () => Cell(18, Dusk, Steel));
        Each(sheet, "RanklistHighlight chatTagFrameActive", () => Cell(18, Deep.Toward(Dusk, 50), Cyan));
        Each(sheet, "OptionLoginBox", () => Field(18, 18, ""));
        Each(sheet, "InvalidInputBox", () => Field(18, 18, ".wrong"));
        sheet.Add("blankPixel", new Canvas(3, 3))
            .Add("RoomTargetWhite", Brackets(21, new(255, 255, 255))).Add("select_frame_2", Brackets(21, Amber))
            .Add("NPCShipButtonHighlight", Brackets(21, Cyan))
            .Add("GxyMissionListLine_Yellow", new Canvas(9, 3).Fill(Box(0, 0, 9, 3), Amber))
            .Add("GxyMissionListLine_Blue", new Canvas(9, 3).Fill(Box(0, 0, 9, 3), Cyan));
    }
}
