using Quorvane.Engine;

namespace Quorvane.Game.Tests;

/// <summary>
/// Turns, blows and modifiers of an adventure, worked out by hand. Four enemies of design 2, one of them a boss.
/// </summary>
public sealed class AdventureTests : FightFixture, IAdventureStage
{
    private readonly List<string> hits = [];
    private readonly List<Action> later = [];
    private readonly List<AdventureSpot> walks = [];
    private bool takesTime;
    private bool waits;
    private AdventureBattle battle = null!;

    SceneObject IAdventureStage.Field => Own.Object;
    void IAdventureStage.After(double seconds, Action then)
    {
        if (takesTime) later.Add(then);
        else then();
    }

    void IAdventureStage.MoveCharacterToSlot(CharacterAdventureEntity figure, AdventureSpot spot, double seconds,
        Action? arrived)
    {
        walks.Add(spot);
        arrived?.Invoke();
    }

    void IAdventureStage.BeginTurn(CharacterAdventureEntity figure)
    {
        if (waits) battle.Wait(figure);
    }

    void IAdventureStage.FeedbackHit(CharacterAdventureEntity figure, string text) => hits.Add(text);
    void IAdventureStage.End(OutcomeType outcome) => hits.Add($"{outcome}");

    [Theory]
    [InlineData(4, 4, 0, 20)]
    [InlineData(0, 0, 0, 800)]
    [InlineData(4, 4, -30, 1)]
    [InlineData(4, 4, 5, 25)]
    public void Fast_fighters_have_more_turns(double walk, int run, int modifier, int frames)
    {
        var (figure, _) = Meet(Person(walk: walk, run: run));
        figure.AddAbilityModifier(new() { frameModifier = modifier, turnsLeft = 1 });
        var count = 0;
        while (!figure.AdventureCheck()) count++;
        Assert.Equal(frames, count);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_frame_in_which_a_turn_ends_counts_towards_the_next(bool atOnce)
    {
        waits = atOnce;
        var (figure, _) = Meet(Person(walk: 4, run: 4));
        for (var i = 0; i <= 20; i++) battle.Tick();
        if (!atOnce)
        {
            battle.Wait(figure);
            battle.Tick();
        }
        Assert.Equal(1 / 20f, figure.CurrentActionProgress);
    }

    [Fact]
    public void A_renewed_ability_takes_the_place_of_the_earlier_one()
    {
        var (figure, _) = Meet(Person());
        figure.AddAbilityModifier(
            new() { abilityType = SpecialAbilityType.AddReload, speedModifier = 1.5, turnsLeft = 2 });
        figure.AddAbilityModifier(new()
        {
            abilityType = SpecialAbilityType.Bloodlust, speedModifier = 2, useFramesDuration = true, framesRemaining = 2
        });
        figure.AddAbilityModifier(
            new() { abilityType = SpecialAbilityType.AddReload, speedModifier = 1.2, turnsLeft = 1 });
        Assert.Equal(2.4, figure.speedModifier, 6);
        figure.AdventureCheck();
        figure.AdventureCheck();
        Assert.Equal(2, figure.abilityModifiers.Count);
        figure.AdventureCheck();
        Assert.Equal(2.4, figure.speedModifier, 6); // Until its turn ends.
        figure.TurnEnd();
        Assert.Equal(1, figure.speedModifier);
    }

    [Theory]
    [InlineData(10, false, 1, 1, 1000, "10")]
    [InlineData(10, true, 1, 1, 500, "5")]
    [InlineData(7, false, 1.5, 0.5, 525, "5.2")]
    [InlineData(0, false, 1, 1, 0, "Miss")]
    public void Damage_depends_on_the_modifiers_of_both_sides(double power, bool defends, double dealt, double received,
        double lost, string shown)
    {
        var (figure, enemy) = Meet(Person(hp: 50));
        enemy.defending = defends;
        figure.AddAbilityModifier(new() { damageModifier = dealt, turnsLeft = 1 });
        enemy.AddAbilityModifier(new() { defenseModifier = received, turnsLeft = 1 });
        figure.DealDamage(enemy, power, ignoreDefense: false);
        Assert.Equal(5000 - lost, enemy.Hp);
        Assert.Equal([shown], hits);
    }

    [Fact]
    public void A_defender_takes_the_blows_aimed_at_its_side()
    {
        var (figure, _) = Meet(Person(hp: 50, attack: 1));
        var (defender, meant) = (battle.enemyCharacterEntities[0], battle.enemyCharacterEntities[2]);
        battle.SetCharacterToDefend(defender);
        battle.MoveCharacterToAttackTarget(figure, meant, figure.AdventureAttackAction);
        // Eight strokes of 1, halved.
        Assert.Equal((4600, 5000), (defender.Hp, meant.Hp));
        Assert.Contains(new AdventureSpot(AdventureSpotKind.Attack, -1, IsOnPlayerSide: false), walks);
    }

    [Fact]
    public void An_invulnerable_fighter_survives_one_blow()
    {
        var (figure, enemy) = Meet(Person(hp: 50, attack: 1));
        enemy.InvulnerableCount = 100;
        figure.AdventureAttackAction(enemy, static () => { });
        Assert.Equal((5000, 0), (enemy.Hp, enemy.InvulnerableCount));
    }

    [Theory]
    [InlineData("2:3,1", "2:3")]
    [InlineData("1:5|2:0,3", "1:5 1:5 1:5, 1:5 1:5 1:5, 2:1")]
    [InlineData("9:4|1:1:2:55,1", "1:40")]
    public void The_last_wave_is_the_boss(string text, string expected)
    {
        Meet(Person());
        var waves = new AdventureWaves(text, new Random(1));
        var all = new List<string>();
        while (waves.Count > 0)
            all.Add(string.Join(' ', waves.Next().Select(static enemy => $"{enemy.CharacterDesignId}:{enemy.Level}")));
        Assert.Equal(expected, string.Join(", ", all));
    }

    [Fact]
    public void A_fighter_who_speeds_up_stays_fast_for_two_more_turns()
    {
        var hasty = Person();
        hasty.SpecialAbilityType = SpecialAbilityType.AddReload;
        var (figure, _) = Meet(hasty);
        battle.PerformCharacterAbility(figure, figure);
        Assert.Equal(2, Assert.Single(figure.abilityModifiers).turnsLeft);
    }

    [Theory]
    [InlineData(SpecialAbilityType.DamageToCurrentEnemy), InlineData(SpecialAbilityType.DamageToSameRoomCharacters),
        InlineData(SpecialAbilityType.XmasExplosion), InlineData(SpecialAbilityType.SelfDestruct)]
    public void An_ability_deals_the_damage_that_its_description_gives(SpecialAbilityType ability)
    {
        var design = Person(hp: 50);
        (design.SpecialAbilityType, design.SpecialAbilityArgument, design.SpecialAbilityFinalArgument) =
            (ability, 3, 3);
        var (figure, enemy) = Meet(design, level: 10);
        var text = design.GetAbilityDescriptionString(true, figure.Character.currentStats);
        battle.PerformCharacterAbility(figure, enemy);
        Assert.InRange(enemy.Hp, 1, 4999);
        Assert.Contains($">{(5000 - enemy.Hp) / 100}<", text);
    }

    [Fact]
    public void Giving_up_while_the_enemies_walk_in_counts_as_one_defeat()
    {
        takesTime = true;
        Meet(Person());
        battle.AttemptEscape();
        later.ForEach(static each => each());
        for (var i = 0; i < 10; i++) battle.Tick();
        Assert.Equal((false, "DefenderWon"), (battle.battleStarted, Assert.Single(hits)));
    }

    /// <summary>One of the crew, and the foremost enemy.</summary>
    private (CharacterAdventureEntity, CharacterAdventureEntity) Meet(CharacterDesign design, int level = 1)
    {
        Join(1, design, level);
        Join(101, Person(hp: 50));
        Begin(Design(RoomType.Storage));
        BattleManager.Instance.currentBattle = Frames.CurrentBattle;
        battle = new AdventureBattle(this, new AdventureWaves("2:1|2:1,2", new Random(1)), new Random(1));
        battle.PrepareCrew([CharacterManager.Instance.CreateAdventureCrew(Own.Object,
            (QVBattleCharacter)Own.Crew[0].Character, null, null, showsStats: false)]);
        battle.AddCrewToBattle(battle.playerCharacterEntities[0]);
        battle.StartAdventure();
        return (battle.playerCharacterEntities[0], battle.enemyCharacterEntities[0]);
    }
}
