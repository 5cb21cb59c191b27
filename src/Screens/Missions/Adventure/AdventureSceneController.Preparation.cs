/*
 * Runs the choice of crew from the first fade to the start of the battle. Prepare makes the crew,
 * a darkened preview of the boss and the shelf. Choose then moves figures in and out of the
 * selection, and the start panel follows its count. StartAdventure or Surrender ends this phase,
 * and both set inputLock, so that the selection can't change once it has been sent. A scan is
 * optional and sets enemiesScanned, which the information panels read as well.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The time before the fight: the player chooses the crew, and takes a look at the enemies.</summary>
public sealed partial class AdventureSceneController
{
    private const double StartSeconds = 1, PreviewSeconds = 0.6, ScanSeconds = 0.5;

    /// <summary>
    /// Stands in the boss's place during the preparation only and is destroyed after the start, so
    /// later code has to check that it is still there.
    /// </summary>
    private CharacterAdventureEntity? preview;
    private bool enemiesScanned;

    /// <summary>Figures take no taps while it is set.</summary>
    private bool inputLock;

    public AdventureInventory inventory = null!;
    public OpacityGroup adventureStartPanel = null!;
    public Button startAdventureButton = null!;
    public Label startAdventureButtonText = null!;
    public Button scanButton = null!;
    public Label scanCostText = null!;
    public SceneObject scanEffect = null!;

    /// <summary>For each line a ring that shows a free place.</summary>
    public List<SceneObject> freeLines = [];

    private void Prepare(AdventureWaves waves)
    {
        var ship = CurrentBattle.AttackingQVShip!;
        Battle.PrepareCrew(CharacterManager.Instance.InitializeAdventureCrew(ship, inventory.Object, CrewInputEvent));
        // Needs at least one enemy in the boss wave; the first one is shown.
        preview = Battle.CreateEnemy(waves.bossWave[0], line: 0);
        MoveCharacterToSlot(preview, new(AdventureSpotKind.Start, Line: 0, IsOnPlayerSide: false), seconds: 0,
            arrived: null);
        // Black parts, an empty label and a level of ?? hide who is waiting until RevealEnemies
        // undoes the colour and the level.
        preview.SetPartsColor(Color.Black, includeSubPart: true, includeAccessory: true);
        preview.ShowLabel("");
        ShowBossLevel("??");
        inventory.Show(Battle);
        UpdateAdventureStartPanel();
        scanButton.Object.Active = QVResearch.IsCompleted(ShipManager.ScanResearch);
        ShowScanCost();
        uiLayer.Active = true;
        foreach (var thing in (ReadOnlySpan<SceneObject>)[uiLayer, viewPort])
        {
            var group = thing.GetOrAdd<OpacityGroup>();
            // Set to 0 before the fade, since the layers have just been activated and would
            // otherwise flash up at full strength.
            group.Alpha = 0;
            group.FadeTo(1, FadeSeconds);
        }
    }

    private void Choose(CharacterAdventureEntity figure)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // A jump that is still running would end at a place that is measured from the figure's former parent.
        if (walks.Remove(figure, out var jump)) jump.Stop();
        if (Battle.selectedCharacterEntities.Contains(figure)) Battle.RemoveCrewFromBattle(figure);
        else Battle.AddCrewToBattle(figure);
        // Has to follow the change of the selection, from which it decides which cells are empty
        // and which figures go back.
        inventory.SortCrewList();
        UpdateAdventureStartPanel();
    }

    private void UpdateAdventureStartPanel()
    {
        var count = Battle.selectedCharacterEntities.Count;
        startAdventureButton.Interactable = count > 0;
        startAdventureButtonText.Text =
            count > 0 ? "START ({0}/3) CREW)".Filled(count) : "SELECT CREW TO START".Translate();
        // The rings light up from the count onwards: with one figure chosen, ring 0 is off and
        // rings 1 and 2 are on.
        for (var i = 0; i < freeLines.Count; i++) freeLines[i].Active = i >= count;
    }

    private void StartAdventure()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // FightBegins releases it again. Until then taps on figures are ignored, so the commands
        // sent below match the crew that fights.
        inputLock = true;
        startAdventureButton.Interactable = false;
        returnButton.Interactable = false;
        scanButton.Object.Active = false;
        foreach (var ring in freeLines) ring.Active = false;
        ReadSwitches();
        inventory.Hide();
        adventureStartPanel.FadeTo(0, StartSeconds).Then(() => adventureStartPanel.Object.Active = false);
        ShowEmptyCards();
        controlPanel.SlideIn();
        SoundManager.Instance.PlayMusic("Battle");
        preview.OrNull()?.FadeAway(FadeSeconds);
        // At 0.6 seconds the preview is gone before the battle starts at 1 second, so it does not
        // stand among the real enemies.
        After(PreviewSeconds, () => preview.OrNull()?.Object.Destroy());
        playerCrewProfilePanel.Object.Active = false;
        enemyCrewProfilePanel.Object.Active = false;
        BattleManager.Instance.SendCommandsToServer(CurrentBattle.BattleId, ManualCommandsString);
        After(StartSeconds, Battle.StartAdventure);
    }

    /// <summary>Gives up before the fight. Only the way here and the day's attempt are lost then.</summary>
    private void Surrender()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AskToSurrender(() =>
        {
            adventureStartPanel.Object.Active = false;
            inventory.Hide();
            inputLock = true;
            // Reports a defeat without calling Show, so no defeat panel is filled. The end panel's
            // button still leads out.
            endPanel.FinalizeBattle(Battle, OutcomeType.DefenderWon, ManualCommandsString);
        });
    }

    private void ScanEnemies()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        BattleManager.Instance.ScanBattle(CurrentBattle.BattleId);
        // Switched off before ShowScanCost, which can take the button away but not give it back,
        // so a second scan is not possible.
        scanButton.Interactable = false;
        ShowScanCost();
        scanEffect.Active = true;
        // The effect narrows from full width to a hundredth within half a second, and the boss is
        // revealed after that.
        Motion.Count(scanEffect, 1, 0.01f, ScanSeconds, width => scanEffect.LocalScale = new(width, 1, 1)).Then(() =>
        {
            scanEffect.Active = false;
            RevealEnemies();
        });
    }

    private void RevealEnemies()
    {
        // Set before the check, because the information about enemies depends on it even when the
        // preview is gone.
        enemiesScanned = true;
        if (!preview.IsAlive()) return;
        preview.SetPartsColor(Color.White, includeSubPart: true, includeAccessory: true);
        ShowBossLevel(preview.Character.Level.ToString(CultureInfo.CurrentCulture));
    }

    private void ShowBossLevel(string level) =>
        preview!.ShowLevel($"{"Boss".Translate().Capitals()}  {"LV".Translate().WithValue(level)}");

    private void ShowScanCost()
    {
        // Without a user the comparison with null is false, so the scan counts as too expensive.
        var hasEnough = UserManager.Instance.user?.Credits >= Prices.Scan;
        scanButton.Interactable &= hasEnough;
        scanCostText.Text = $"{"Scan".Translate()} {Prices.Scan}";
        scanCostText.Color = hasEnough ? Color.White : Markup.Red;
    }
}
