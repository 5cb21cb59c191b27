using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>What comes out when the server fights a battle again.</summary>
public sealed class JudgeTests : BattleFixture
{
    /// <summary>The same judge has just fought a battle of the day before.</summary>
    [Fact]
    public void Crew_who_have_hatched_since_the_last_battle_fight()
    {
        var battle = captains.Fight("Vesper", "Oriel", 7, Noon.AddDays(1));
        battle.AttackingShipXml = battle.AttackingShipXml.Replace("<Character ",
            "<Character AvailableDate=\"2026-03-05T18:00:00\" ", StringComparison.Ordinal);
        battle.Commands = "<UserCommands><Commands><Command CommandType=\"SetPower\" Frame=\"2\" Parameter=\"1\" RoomId=\"1001\" /></Commands></UserCommands>";
        using BattleJudge judge = new(AppFiles.Folder("content")), fresh = new(AppFiles.Folder("content"));
        judge.Judge(captains.Fight("Vesper", "Oriel", 7, Noon).Serialize());
        var (verdict, expected) = (judge.Judge(battle.Serialize()), fresh.Judge(battle.Serialize()));
        Assert.Equal((expected.Outcome, expected.EndFrame, expected.EnemyHull),
            (verdict.Outcome, verdict.EndFrame, verdict.EnemyHull));
    }

    [Fact]
    public void Battles_judged_side_by_side_end_the_same_as_one_by_one()
    {
        var battles = Enumerable.Range(1, 6).Select(seed => captains.Fight("Vesper", "Oriel", seed, Noon).Serialize())
            .ToArray();
        using var alone = new BattleJudge(AppFiles.Folder("content"));
        var judge = new BattleJudge(AppFiles.Folder("content"));
        var verdicts = new Verdict[battles.Length];
        Parallel.For(0, battles.Length, i => verdicts[i] = judge.Judge(battles[i]));
        Assert.Equal(battles.Select(battle => alone.Judge(battle)).Select(Summary), verdicts.Select(Summary));
        judge.Dispose();
        // A call that comes too late fails by itself, and ends no process.
        Assert.ThrowsAny<InvalidOperationException>(() => judge.Judge(battles[0]));

        static (OutcomeType, int, double) Summary(Verdict verdict) =>
            (verdict.Outcome, verdict.EndFrame, verdict.EnemyHull);
    }

    /// <summary>The judge's threads have nobody to catch what fails there: it would end the server.</summary>
    [Fact]
    public void A_judge_that_cant_begin_fails_only_its_own_call()
    {
        var content = Directory.CreateTempSubdirectory("quorvane conflict ").FullName;
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(content, "world")).FullName,
            "settings.xml"), "<<<<<<< HEAD");
        var judge = new BattleJudge(content);
        for (var i = 0; i < 2; i++)
            Assert.ThrowsAny<Exception>(() => judge.Judge(captains.Fight("Vesper", "Oriel", 7, Noon).Serialize()));
        judge.Dispose();
        Directory.Delete(content, recursive: true);

        // The system may have cleaned up since.
        using var session = new BattleSession(AppFiles.Folder("content"));
        Directory.Delete(DataFolder.Path, recursive: true);
    }

    [Fact]
    public void Squadrons_that_survive_a_battle_are_back_aboard()
    {
        using var judge = new BattleJudge(AppFiles.Folder("content"));
        var verdict = judge.Judge(captains.Fight("Vesper", "Dot", 7, Noon).Serialize());
        var crafts = verdict.Report!.attackingShipReport!.itemReports!.Values
            .Single(static item => item.ItemDesign?.ItemType == ItemType.Craft);
        Assert.True(crafts.quantityDeployed > crafts.quantityUsed);
        Assert.Equal(crafts.quantityUsed, verdict.Attacker.ItemsUsed.GetValueOrDefault(crafts.itemId));
    }
}
