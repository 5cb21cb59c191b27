using Quorvane.Engine;

namespace Quorvane.Game.Tests;

/// <summary>What crew members do in their turns, counted by hand.</summary>
public sealed class CrewTurnTests : FightFixture
{
    [Fact]
    public void Items_in_a_battle_only_count_down_their_timers()
    {
        var goods = new ItemBattleEntity { InvulnerableCount = 1, PauseCount = 2 };
        goods.RunTimers();
        goods.RunTimers();
        Assert.Equal((0, 0), (goods.InvulnerableCount, goods.PauseCount));
        Assert.Throws<NotSupportedException>(((BattleEntityInterface)goods).RunNextFrame);
    }

    [Fact]
    public void A_crew_member_who_stands_still_works_every_second()
    {
        Join(1, Person(repair: 0.3));
        Begin(Design(RoomType.Laser, power: 10));
        Room(1).TakeDamage(500, 0, false);
        Run(39);
        Assert.Equal(500, Room(1).Hp);
        Run(2);
        Assert.Equal(530, Room(1).Hp);
        Run(40);
        Assert.Equal(560, Room(1).Hp);
        Crew(1).BloodlustCount = 1000;
        Run(40);
        Assert.Equal(620, Room(1).Hp);
        Crew(1).WieldWeapon(resetAction: true);
        Assert.Equal(10, Crew(1).weaponResetFrameTimer);
    }

    [Fact]
    public void Crew_have_their_own_sound_or_the_default_one()
    {
        Set(static file => file.Id, new QVFile { Id = 3, Filename = "laser.ogg" });
        var loud = Person();
        loud.ActionSoundFileId = 3;
        Join(1, loud);
        Join(1, Person());
        Begin(Design(RoomType.Bedroom));
        foreach (var member in (int[])[1, 2]) Crew(member).MakeSound();
        Assert.Equal(["laser.ogg", "crewLaser.ogg"], ((SilentSound)SoundPlayer.Current.Device).Played);
    }

    [Fact]
    public void Only_crew_aboard_count_towards_a_collection()
    {
        JoinPair(1, kind: 1);
        JoinPair(0, kind: 2);
        Begin(Design(RoomType.Bridge));
        var found = CollectionManager.Instance.GetCharacterCollection(1, ShipBattleEntity.CrewGroup(1));
        Assert.Equal((1, false), (found?.collectionCharactersDesigns.Count, found?.IsActive));
    }

    /// <summary>Challenges count collections by the report, whatever was fought before.</summary>
    [Fact]
    public void A_report_shows_only_the_collections_of_its_own_battle()
    {
        foreach (var count in (int[])[1, 2])
        {
            JoinPair(1, kind: count);
            Begin(Design(RoomType.Bridge));
            var report = BattleManager.Instance.currentBattleReport!.GetCharacterReport(1, 1);
            Assert.Equal(count == 2, report?.isInActiveCollection);
        }
    }

    [Theory]
    [InlineData(1, 0, 25)] // 25 steps from cell to cell.
    [InlineData(5, 0, 5)]
    [InlineData(1, 5, 5)] // Running, while its stamina lasts.
    [InlineData(0, 0, 0)] // A crew member who can't walk stays.
    public void Crew_walk_from_cell_to_cell(double walk, int run, int frames)
    {
        Join(1, Person(walk: walk, run: run)).StaminaImprovement = 10;
        Begin(Design(RoomType.Bridge), Design(RoomType.Bridge));
        var member = Crew(1);
        Run(1);
        member.GoToRoom(Room(2));
        var (from, to, walked) =
            (member.currentShip!.gridMap.grid[1, 1].localPos.X, member.currentShip.gridMap.grid[2, 1].localPos.X, 0);
        for (var i = 0; i < 200; i++)
        {
            Run(1);
            if (member.Position.x > from && member.Position.x <= to
                    && member.CurrentRoom != member.TargetRoom | member.Position.x < to)
                walked++;
        }
        Assert.InRange(walked, frames - 1, frames);
        Assert.Equal(frames > 0, member.CurrentRoom == Room(2));
    }

    [Fact]
    public void Crew_stand_on_their_cell()
    {
        Join(1, Person());
        Join(101, Person());
        Begin(Design(RoomType.Bridge));
        foreach (var member in (CharacterBattleEntity[])[Crew(1), Crew(FirstEnemy)])
            Assert.Equal((member.currentGrid!.localPos.X, member.currentGrid.localPos.Y),
                (member.Position.x, member.Position.y));
    }

    [Fact]
    public void Enemies_in_one_room_fight_every_second()
    {
        Join(1, Person(hp: 10, attack: 0.5));
        Join(101, Person(hp: 10, attack: 2));
        Begin(Design(RoomType.Bridge));
        var (own, guest) = (Crew(1), Crew(FirstEnemy));
        Frames.TeleportCharacterToTargetRoom(guest, Room(1), 0);
        Assert.True(guest.IsOnAnotherShip);
        Run(41);
        Assert.Equal((800, 950), (own.Hp, guest.Hp));
        Run(160);
        Assert.False(own.IsAlive);
        Assert.Equal(750, guest.Hp);
    }

    [Fact]
    public void The_first_rule_that_holds_and_finds_a_room_counts()
    {
        var record = Join(1, Person(walk: 2));
        Begin(Design(RoomType.Bridge), Design(RoomType.Laser, power: 2), Design(RoomType.Shield, power: 2),
            Design(RoomType.Engine, power: 2));
        Add("SkipSetTarget", 1, RoomType.None);
        Add("", 0, RoomType.Laser);
        Add("", 0, RoomType.Medical);
        Add("", 0, RoomType.Engine);
        Add("", 0, RoomType.Shield);
        Run(1);
        Assert.Equal(Room(4), Crew(1).TargetRoom);
        Run(200);
        Assert.Equal(Room(4), Crew(1).CurrentRoom);

        void Add(string key, int value, RoomType room) => record.targetActionList.Add(Always(new()
        {
            ActionTypeKey = key, ActionTypeParameterValue = value, RoomType = room,
            RoomCategoryType = CategoryType.None, ActionTypeCategory = ActionTypeCategory.Target,
            ConditionTypeCategory = ConditionTypeCategory.YourShip,
        }));
    }

    [Fact]
    public void An_ability_is_used_once_and_weaker_when_it_is_refreshed()
    {
        var design = Person(hp: 20);
        (design.SpecialAbilityType, design.SpecialAbilityArgument, design.SpecialAbilityFinalArgument) =
            (SpecialAbilityType.HealSelfHp, 6, 6);
        var record = Join(1, design, level: 10);
        Begin(Design(RoomType.Bridge));
        var member = Crew(1);
        member.Hp = 500;
        // A rule and the button trigger the ability at once.
        record.usePowerAICommands.Add(Always(new() { ActionTypeParameterValue = 1 }));
        member.isManualUsePower = true;
        Run(1);
        Assert.Equal((1100, 1, 3), (member.Hp, member.usePowerFrame, member.Character.currentStats.ABL));
        member.refreshAbilityTimer = CharacterBattleEntity.ABILITY_REFRESH_DELAY;
        Run(40);
        Assert.Equal((1400, 41), (member.Hp, member.usePowerFrame));
    }

    [Fact]
    public void Summoned_crew_dont_use_up_what_the_room_has_loaded()
    {
        Set(static d => d.CollectionDesignId, new CollectionDesign
        {
            CollectionDesignId = 1, MinCombo = 1, MaxCombo = 1, EnhancementType = EnhancementType.SpawnCrewSkill,
            Argument = 1, BaseEnhancementValue = 5, BaseChance = 100, BaseMaxUse = 1,
            TriggerType = CollectionTriggerType.Teleport,
        });
        var design = Person();
        design.CollectionDesignId = 1;
        Join(1, design);
        var crafts = Carry(1, 3);
        var hangar = Design(RoomType.Carrier);
        hangar.Columns = 3;
        Begin(hangar);
        Room(1).QVBattleRoom!.AmmoItem = crafts;
        // There is room for another one, but the ability can be used only once.
        for (var i = 0; i < 2; i++) Crew(1).RunTeleportTriggerActivation();
        var summoned = Assert.Single(Own.Crew.Skip(1));
        summoned.TakeDamage(summoned, summoned.MaxHp);
        Assert.Equal((false, 0), (summoned.IsAlive, crafts.ItemReport!.quantityUsed));
    }

    [Fact]
    public void Crew_who_fall_in_the_reviver_are_revived_in_it()
    {
        Join(1, Person());
        Begin(Design(RoomType.Reactor, made: 4), Design(RoomType.Reviver, power: 1));
        var member = Crew(1);
        Frames.TeleportCharacterToTargetRoom(member, Room(2), 0);
        member.TakeDamage(Room(101), 2000);
        Assert.Empty(Room(2).friendlyCharactersInRoom);
        Frames.AddCommand(Room(2), null, BattleCommandType.SetPower, 1, updateServer: false);
        Run(3);
        Assert.True(member.IsAlive);
        Assert.Equal([member], Room(2).friendlyCharactersInRoom);
    }

    [Fact]
    public void The_ability_to_teleport_leads_only_to_the_enemy()
    {
        var design = Person(walk: 1);
        design.SpecialAbilityType = SpecialAbilityType.Teleport;
        Join(1, design, CharacterManager.SuperPowerLevel);
        Begin(Design(RoomType.Bridge));
        var member = Crew(1);
        Assert.False(Frames.CharacterCastSuperPower(member));
        Assert.False(member.IsOnAnotherShip);
        Room(101).CharacterTargeting(member);
        Assert.True(Frames.CharacterCastSuperPower(member));
        Assert.Equal((Enemy, Room(101)), (member.currentShip, member.CurrentRoom));
    }

    /// <summary>From floor to floor it is 50 units, for the wounded too.</summary>
    [Theory]
    [InlineData(100, 1000, 50)]
    [InlineData(100, 200, 50)]
    [InlineData(250, 1000, 20)]
    [InlineData(250, 200, 20)]
    public void How_long_a_ride_takes_depends_only_on_the_lift(int lift, double hp, int frames)
    {
        Join(1, Person(walk: 1));
        Begin(lift, [Design(RoomType.Bridge)], [Design(RoomType.Bridge)]);
        var (member, ridden) = (Crew(1), 0);
        member.Hp = hp;
        Run(1);
        member.GoToRoom(Room(2));
        for (var i = 0; i < 200; i++)
        {
            var height = member.Position.y;
            Run(1);
            if (member.Position.y != height) ridden++;
        }
        Assert.Equal((Room(2), frames), (member.CurrentRoom, ridden));
    }

    /// <summary>Brings aboard one of the two crew members who form a collection.</summary>
    private void JoinPair(int room, int kind)
    {
        Set(static d => d.CollectionDesignId,
            new CollectionDesign { CollectionDesignId = 1, MinCombo = 2, MaxCombo = 2 });
        var member = Person();
        (member.CollectionDesignId, member.RootCharacterDesignId) = (1, kind);
        Join(room, member);
    }
}
