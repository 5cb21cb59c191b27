/*
 * Sets up the crew's battle and drives it in time. Begin reads the waves from the mission step,
 * creates the battle and collects the files of everything that may be shown; once they are
 * downloaded, the background appears and Prepare goes on. From the moment the battle has started,
 * OnFrame turns the time of the frames into ticks of equal length. The scene relies on the battle
 * and step held by BattleManager, and clears that data when it is destroyed.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The crew alone against waves of enemies. The player picks who goes, chooses for each
/// of them, and sees how it ends; the rules are in <see cref="AdventureBattle"/>.
/// </summary>
public sealed partial class AdventureSceneController : ShowcaseScene<AdventureSceneController>, IAdventureStage
{
    private const int ParallelDownloads = 20, DefaultPlace = 2364;
    private const double FadeSeconds = 0.5;

    /// <summary>Seconds that have passed, and for which the battle hasn't ticked yet.</summary>
    private double owed;

    public AdventureBackground background = null!;
    public SceneObject viewPort = null!;

    public AdventureBattle Battle { get; private set; } = null!;

    private static QVBattle CurrentBattle => BattleManager.Instance.currentBattle!;
    private static QVMissionEvent Step => BattleManager.Instance.missionEvent!;

    /// <summary>
    /// CurrentBattle and Step are read without null checks, and this condition is what they rest
    /// on.
    /// </summary>
    protected override bool CanBegin =>
        BattleManager.Instance is { currentBattle.AttackingQVShip: not null, missionEvent: not null };

    /// <summary>Fetches the pictures first. The controls appear once the crew is in place.</summary>
    protected override void Begin()
    {
        SoundManager.Instance.PlayMusic("Story");
        AdventureWaves waves;
        try
        {
            // Event text that can't be read raises FormatException. The failure is shown then and
            // Battle stays null, which OnFrame allows for.
            waves = new AdventureWaves(Step.EventXmlString, Random.Shared);
        }
        catch (FormatException problem)
        {
            Log.Error(problem.Message);
            ShowFailure();
            return;
        }
        Battle = new AdventureBattle(this, waves, Random.Shared);
        // DefaultPlace steps in if there is no design for the background that the step names.
        var place = Designs.Find<SpriteDesign>(Step.BackgroundSpriteId) ?? Designs.Find<SpriteDesign>(DefaultPlace);
        // A set, because enemies and rewards may share pictures: a file id that turns up twice is
        // requested once.
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, place);
        foreach (var enemy in waves.AllDesigns) AssetDownloadHelper.ExtractFileIds(files, enemy);
        var battle = CurrentBattle;
        AssetDownloadHelper.ExtractFileIds(files,
        [
            .. Step.CostItems, .. Step.RewardItems, .. battle.AttackerWinRewards, .. battle.AttackerLoseRewards,
            .. battle.DefenderWinRewards, .. battle.DefenderLoseRewards
        ]);
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.BattleScene);
        AlertController.StartAssetDownload(files, ParallelDownloads, downloadDel: null,
            new QVSTypedActionCompletionHandler<bool>(Object, success =>
            {
                if (!success)
                {
                    ShowFailure();
                    return;
                }
                background.Show(place);
                Prepare(waves);
            }));
    }

    public override void HandleEscapeButtonPress()
    {
        // While a target is being chosen, Escape takes back the command rather than acting on the
        // scene.
        if (controlPanel.selectTargetPanel.Active) CancelTargeting();
        else base.HandleEscapeButtonPress();
    }

    protected override void OnFrame()
    {
        if (Battle is not { battleStarted: true }) return;
        owed += Clock.Current.Delta;
        // A frame rarely lasts a whole number of ticks. One of 2.5 ticks runs two and leaves half
        // a tick owed, so a pair of such frames makes five, and the battle's pace doesn't depend
        // on the frame rate.
        while (owed >= AdventureBattle.TickSeconds)
        {
            Battle.Tick();
            owed -= AdventureBattle.TickSeconds;
        }
    }

    protected override void OnDestroyed()
    {
        BattleManager.Instance.ClearBattleData();
        base.OnDestroyed();
    }
}
