namespace Quorvane.Game.Tests;

/// <summary>
/// A short battle drawn at random from everything that designs can contain, so new values are tried automatically. Only
/// what must fit together is set by hand, or nobody would get anywhere.
/// </summary>
/// <param name="everywhere">Appears wherever its kind could be drawn.</param>
internal sealed partial class RandomFight(int number, Enum? everywhere = null) : FightFixture
{
    private const int Steps = 900, NoteEvery = 20, BeamEvery = 60, Parties = 3, MaxEndingSteps = 1000;
    private const int RoomsPerFloor = 6, RoomsPerShip = 2 * RoomsPerFloor, CrewPerShip = 6;

    private static readonly ConditionTypeDesign[] Questions =
    [
        // They can ask about all ammunition, or about one kind.
        .. Enum.GetValues<ConditionTypeParameter>().SelectMany(static _ => Enumerable.Range(0, 2),
            static (parameter, kind) => new ConditionTypeDesign
            {
                ConditionTypeParameter = parameter, ConditionTypeParameterValue = 1, ConditionParameterArgument = kind
            }),
    ];

    private readonly Lot lot = new(number, everywhere);
    private readonly StepHash course = new();

    /// <summary>Fights to the end, and returns its course as one number.</summary>
    public ulong Fight()
    {
        Prepare();
        while (!Frames.battleAlreadyEnded)
        {
            var step = Frames.currentFrame;
            if (step % BeamEvery == 0) Beam(step);
            if (step % NoteEvery == 0) Note();
            Run(1);
            if (BattleFrameController.battleRunning) continue;
            Note();
            WaitForOutcome();
        }
        var (outcome, end) = BattleResult.Reported;
        Note((int)outcome, end, Own.Hp, Enemy.Hp);
        return course.Value;
    }

    private void Prepare()
    {
        SetDesigns();
        var crew = lot.Many<CharacterDesign>(CrewPerShip, Fit);
        for (var i = 0; i < 2 * CrewPerShip; i++)
        {
            var member = Join((i < CrewPerShip ? 1 : 101) + lot.Draw($"Post {i}", RoomsPerShip), crew[i % CrewPerShip],
                level: 5 + lot.Draw($"Level {i}", 36));
            member.StaminaImprovement = lot.Draw($"Stamina {i}", 9);
            if (lot.Draw($"Wears {i}", 2) == 0) member.EquippedItemIds = [Gear];
        }
        var rooms = lot.Many<RoomDesign>(RoomsPerShip, Fit);
        Begin(100 + lot.Draw("Lift", 100), rooms[..RoomsPerFloor], rooms[RoomsPerFloor..]);
        Frames.StartBattle();
        Frames.frameSkipping = true;
    }

    /// <summary>What follows the loss of a ship takes its time. A ship that an item has saved fights on.</summary>
    private void WaitForOutcome()
    {
        for (var i = 0; !BattleFrameController.battleRunning && !Frames.battleAlreadyEnded; i++)
        {
            Assert.True(i < MaxEndingSteps, $"Battle {number} neither ends nor goes on.");
            Game.Frame(0.1);
        }
        // Each frame decides again whether steps are shown.
        Frames.frameSkipping = true;
    }

    /// <summary>Brings people of both crews together: most abilities need company.</summary>
    private void Beam(int step)
    {
        foreach (var member in (CharacterBattleEntity[])[.. Own.Crew, .. Enemy.Crew])
        {
            var party = member.Id % 100 % Parties;
            if (!member.IsAlive || lot.Draw($"Party {step} {party}", 3) == 0) continue;
            var ship = lot.Draw($"Ship {step} {party}", 2) == 0 ? Own : Enemy;
            Frames.TeleportCharacterToTargetRoom(member, lot.Any($"Room {step} {party}", ship.Rooms), stunTime: 0);
        }
    }

    /// <summary>Notes what rules can ask, places, and what is left, whatever the fields are called.</summary>
    private void Note()
    {
        foreach (var list in (ReadOnlySpan<List<BattleEntityInterface>>)
            [
                Frames.shipObjects, Frames.roomObjects, Frames.characterObjects, Frames.liftObjects,
                Frames.craftObjects, Frames.missileObjects
            ])
        {
            foreach (var one in list) Note((GameEntity)one, one);
        }
        foreach (var ship in (ReadOnlySpan<ShipBattleEntity>)[Own, Enemy])
        {
            Note(ship.GetEscapeProbability(ship.enemyShipEntity));
            foreach (var item in ship.QVBattleShip.QVBattleItems) Note(item.ItemDesignId, item.Quantity);
        }
    }

    private void Note(GameEntity one, BattleEntityInterface values)
    {
        Note(one.Id, one.Position.x, one.Position.y, values.Hp);
        if (one is CharacterBattleEntity member) Note(member.Character.collectionBonus.usesRemaining);
        foreach (var module in (one as RoomBattleEntity)?.modules ?? [])
        {
            if (module is ModuleBattleEntity fitted) Note(fitted.Id, fitted.HpRemaining, fitted.PauseCount);
        }
        foreach (var question in Questions)
        {
            ConditionValues.ProcessConditionValues(one, one, question, out var answers, out var now, out var most,
                int.MaxValue);
            if (answers) Note(now, most);
        }
    }

    private void Note(params ReadOnlySpan<double> values)
    {
        foreach (var value in values) course.Add("", value);
    }
}
