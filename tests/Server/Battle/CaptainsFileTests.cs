namespace Quorvane.Server.Tests;

/// <summary>The captains' file as people write it, and as the server reads it.</summary>
public sealed class CaptainsFileTests : BattleFixture
{
    private const string Short = """
        <!-- For readers. -->
        <Captains>
          <Aim Name="anything"><RoomAction ConditionTypeId="1 Always" ActionTypeId="15 Target any room" /></Aim>
          <Duty Name="stay" />
          <Duty Name="mend weapons"><CharacterAction ConditionTypeId="11044 Friendly weapon damaged" ActionTypeId="29 Target Condition Room" /></Duty>
          <Duty Name="return"><CharacterAction ConditionTypeId="1 Always" ActionTypeId="17 Return to post" /></Duty>
          <!-- Has 2 lifts. -->
          <Captain Name="Una" ShipName="7 Sisters" Trophy="20" ShipDesignId="5 Albatross" Aim="anything">
            <Room RoomDesignId="302 Reactor Lv4" Row="5" Column="3">
              <Character CharacterDesignId="10 Cadet" CharacterName="Bo" Duty="mend weapons, return" Level="3" />
              <Character CharacterDesignId="10 Cadet" CharacterName="Cy" Level="1" Duty="stay" />
              <Character CharacterDesignId="10 Cadet" CharacterName="Di" Level="1" Duty="" />
              <Character CharacterName="Ed" CharacterDesignId="10 Cadet" Level="1" />
            </Room>
            <Room RoomDesignId="8 Lift" Rows="9-10" Column="9" />
          </Captain>
        </Captains>
        """;

    private const string Long = """
        <Captains>
          <Aim Name="anything">
            <RoomAction ConditionTypeId="1" ActionTypeId="15" />
          </Aim>
          <!-- Has 2 lifts. -->
          <Captain Name="Una" ShipName="7 Sisters" Trophy="20" ShipDesignId="5" Aim="anything">
            <Room RoomDesignId="302" Row="5" Column="3">
              <Character CharacterDesignId="10" CharacterName="Bo" Level="3">
                <CharacterActions>
                  <CharacterAction CharacterActionId="1" CharacterActionIndex="0" ConditionTypeId="11044" ActionTypeId="29" />
                  <CharacterAction CharacterActionId="2" CharacterActionIndex="1" ConditionTypeId="1" ActionTypeId="17" />
                </CharacterActions>
              </Character>
              <Character CharacterDesignId="10" CharacterName="Cy" Level="1">
                <CharacterActions />
              </Character>
              <Character CharacterDesignId="10" CharacterName="Di" Level="1">
                <CharacterActions />
              </Character>
              <Character CharacterName="Ed" CharacterDesignId="10" Level="1" />
            </Room>
            <Room RoomDesignId="8" Row="9" Column="9" />
            <Room RoomDesignId="8" Row="10" Column="9" />
          </Captain>
        </Captains>
        """;

    /// <summary>
    /// Worlds know the captains by this text: if it came out differently, all of them would be made again.
    /// </summary>
    [Theory]
    [InlineData(Short)]
    [InlineData(Long)]
    public void The_short_form_means_the_same_as_the_long_form(string text) =>
        In(text, static folder => Assert.Equal(Long.ReplaceLineEndings(),
            CaptainsFile.Read(folder).ToString().ReplaceLineEndings()));

    /// <summary>Names after numbers are for readers, and have to fit.</summary>
    [Fact]
    public void The_worlds_captains_have_no_mistakes() => Assert.Empty(captains.Mistakes);

    [Theory]
    [InlineData("weapons, ret", "weapon, ret",
        "Line 10: There is no Duty \"mend weapon\". Did you mean \"mend weapons\"?")]
    [InlineData("Aim=\"anything\"", "Aim=\"anythin\"",
        "Line 8: There is no Aim \"anythin\". Did you mean \"anything\"?")]
    [InlineData("9-10", "10-9", "Line 15: Rows can't be \"10-9\". Write them as 1-8.")]
    [InlineData("ShipName=\"7 Sisters\"", "", "Line 8: This captain has no ShipName.")]
    [InlineData("Rows=\"9-10\"", "Rows=\"9-10\" Row=\"9\"", "Line 15: A room has Row or Rows, not both.")]
    [InlineData("Trophy=", "HueValue=\"0,5\" Trophy=", "Line 8: HueValue can't be \"0,5\".")]
    [InlineData("Trophy=", "Mission=\"yes\" Trophy=", "Line 8: Mission can't be \"yes\".")]
    [InlineData("</Room>", "", "Line 16")]
    public void An_unreadable_entry_is_reported_with_its_line(string right, string wrong, string expected) =>
        In(Short.Replace(right, wrong, StringComparison.Ordinal), folder =>
            Assert.Contains(expected, Assert.Throws<IOException>(() => CaptainsFile.Read(folder)).Message));

    [Theory]
    [InlineData("302 Reactor Lv4", "3022 Reactor Lv4", "9: RoomDesignId 3022 doesn't exist.")]
    [InlineData("302 Reactor Lv4", "302 Laser", "9: RoomDesignId 302 is called \"Reactor Lv4\", not \"Laser\".")]
    [InlineData("Row=\"5\" ", "", "9: The Room has no Row.")]
    [InlineData("Trophy=\"20\" ", "", "8: The Captain has no Trophy.")]
    [InlineData("\"20\"", "\"2o\"", "8: Trophy can't be \"2o\".")]
    [InlineData("Level=\"3\"", "Level=\"three\"", "10: Level can't be \"three\".")]
    [InlineData("302 Reactor Lv4", "Reactor Lv4", "9: RoomDesignId can't be \"Reactor Lv4\".")]
    [InlineData("Column=\"3\"", "Column=\"23\"", "9: Reactor Lv4 can't be at row 5, column 23.")]
    [InlineData("9-10", "10-11", "15: Lift can't be at row 11, column 9.")]
    [InlineData("</Captain>", "<Module ItemDesignId=\"52\" /></Captain>", "16: This Module isn't in a Room.")]
    [InlineData("Duty=\"stay\"", "Dutty=\"stay\"", "11: Character has no \"Dutty\". Did you mean \"Duty\"?")]
    [InlineData("Name=\"stay\"", "Name=\"return\"", "6: There is already a Duty \"return\".")]
    [InlineData("Character CharacterName=\"Ed\"", "Charcter", "13: Charcter is unknown. Did you mean \"Character\"?")]
    public void An_entry_that_would_be_ignored_is_reported(string right, string wrong, string expected) =>
        In(Short.Replace(right, wrong, StringComparison.Ordinal), folder =>
            Assert.Equal($"captains.xml, line {expected}", Assert.Single(CaptainsFile.Mistakes(folder))));

    private static void In(string text, Action<string> look)
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-captains-").FullName;
        File.WriteAllText(Path.Combine(folder, "captains.xml"), text);
        look(folder);
        Directory.Delete(folder, recursive: true);
    }
}
