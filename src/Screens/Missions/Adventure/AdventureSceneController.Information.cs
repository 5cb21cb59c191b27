/*
 * Turns presses on figures into choices, blows or information. CrewInputEvent gets the pointer
 * events: a short click acts, while a press starts CheckIfPressHold, which opens the information
 * if the finger stays down. The fields pressing and lastPressTime are shared between the two and
 * tell a running watch when its press is over. Before the fight the information goes to the
 * profile panels, later to the two stats panels, which fall back to the acting figure on release.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Taps choose or strike, and a long press shows what a figure can do.</summary>
public sealed partial class AdventureSceneController
{
    private const double pressHoldTime = 0.5;

    /// <summary>
    /// Serves both as the start of the press and as its mark: a changed value tells an older watch
    /// that a new press has begun.
    /// </summary>
    private double lastPressTime;
    private bool pressing;

    public CrewMiniProfilePanel playerCrewProfilePanel = null!;
    public CrewMiniProfilePanel enemyCrewProfilePanel = null!;

    /// <summary>A blow can land after a surrender. A player who is holding a figure goes on reading about it.</summary>
    public void UpdateTargetCrewInfoDisplay(CharacterAdventureEntity figure)
    {
        if (Battle.battleStarted && !pressing) ShowCrewInfo(figure);
    }

    /// <summary>Updates the figure's panel, if it is the one that is shown.</summary>
    public void Refresh(CharacterAdventureEntity figure)
    {
        var panel = figure.IsOnPlayerSide ? controlPanel.friendlyStatsPanel : controlPanel.enemyStatsPanel;
        if (panel.Object.Active && panel.QVCharacter == figure.Character)
            panel.UpdatePanel(figure, Battle.battleStarted);
    }

    private void CrewInputEvent(SceneObject thing, PointerKind kind, PointerEvent pointer)
    {
        // The lock also swallows the Up, so a press that is held when the lock falls stays marked
        // as pressing until a later release gets through.
        if (inputLock || thing.Get<CharacterAdventureEntity>() is not { } figure) return;
        switch (kind)
        {
            case PointerKind.Down:
                lastPressTime = Clock.Current.RealNow;
                pressing = true;
                Run(CheckIfPressHold(figure));
                break;
            case PointerKind.Up:
                pressing = false;
                // Before the fight a release changes nothing, so a profile panel that was opened
                // by a long press stays.
                if (Battle.battleStarted) ReturnToTurn(figure.IsOnPlayerSide);
                break;
            case PointerKind.Click when figure.IsAlive && Clock.Current.RealNow - lastPressTime < pressHoldTime:
                if (Battle.battleStarted)
                {
                    // An open target choice goes first and can take figures of either side.
                    // Otherwise a tap on an enemy while the commands are usable is a short way to
                    // strike, and a tap on one's own crew does nothing.
                    if (figure.targetAble && controlPanel.selectTargetPanel.Active) PickTarget(figure);
                    else if (!figure.IsOnPlayerSide
                            && controlPanel.commandsPanel is { Interactable: true, Object.Active: true })
                        Strike(figure);
                }
                else if (figure.IsOnPlayerSide) Choose(figure);
                break;
        }
    }

    private IEnumerator<Wait> CheckIfPressHold(CharacterAdventureEntity figure)
    {
        // Remembers which press this watch belongs to. After presses at 10.0 and 10.3 the first
        // watch ends without showing anything, and the second opens the information after 10.8
        // instead of 10.5.
        var since = lastPressTime;
        while (pressing && since == lastPressTime)
        {
            if (Clock.Current.RealNow - since > pressHoldTime)
            {
                ShowCrewInfo(figure);
                yield break;
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>Goes back to showing the figure whose turn it is.</summary>
    private void ReturnToTurn(bool isPlayerSide)
    {
        // With no acting figure, or one of the other side, the card of this side is hidden.
        if (Battle.currentTurnCharacter is { } acting && acting.IsOnPlayerSide == isPlayerSide) ShowCrewInfo(acting);
        else HideCrewInfo(isPlayerSide);
    }

    private void ShowCrewInfo(CharacterAdventureEntity figure)
    {
        // From the tap on start until the fight begins the lock is set, so this is false and the
        // stats panels are used already.
        var isPreparing = !Battle.battleStarted && !inputLock;
        if (isPreparing)
        {
            (figure.IsOnPlayerSide ? playerCrewProfilePanel : enemyCrewProfilePanel).Show(figure,
                figure.IsOnPlayerSide || enemiesScanned);
            return;
        }
        var panel = figure.IsOnPlayerSide ? controlPanel.friendlyStatsPanel : controlPanel.enemyStatsPanel;
        // An enemy that was not scanned gives an empty card until the battle has started; after
        // that the scan no longer matters.
        panel.UpdatePanel(figure.IsOnPlayerSide || enemiesScanned || Battle.battleStarted ? figure : null,
            Battle.battleStarted);
        panel.Object.Active = true;
    }

    /// <summary>Both cards wait for the first turn.</summary>
    private void ShowEmptyCards()
    {
        foreach (var panel in StatsPanels)
        {
            panel.UpdatePanel(figure: null, battleStarted: false);
            panel.Object.Active = true;
        }
    }

    private void HideEmptyCards()
    {
        // A card that has been given a figure in the meantime stays.
        foreach (var panel in StatsPanels)
            if (panel.QVCharacter == null) panel.Deactivate();
    }

    private AdventureStatsPanel[] StatsPanels => [controlPanel.friendlyStatsPanel, controlPanel.enemyStatsPanel];

    private void HideCrewInfo(bool isPlayerSide) =>
        (isPlayerSide ? controlPanel.friendlyStatsPanel : controlPanel.enemyStatsPanel).Deactivate();

    private void ShowAbilityInfoPanel()
    {
        // Explains whichever figure the friendly card shows, which after a long press need not be
        // the acting one. An empty card gives no answer.
        if (controlPanel.friendlyStatsPanel.QVCharacter is not { CharacterDesign: { } design } crew) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (design.SpecialAbilityType == SpecialAbilityType.None)
        {
            AlertController.ShowAlert("Ability".Translate(), "This crew has no special abilities.".Translate());
            return;
        }
        var text = design.GetAbilityDescriptionString(adventure: true, crew.currentStats);
        if (crew.Level < CharacterManager.SuperPowerLevel) text += $" ( {"Unlocked at crew Lv.10".Translate()} )";
        // The names are looked up by the number of the ability, so their array has to keep the
        // order of the enum.
        AlertController.ShowAlert(CharacterManager.specialAbilityNames[(int)design.SpecialAbilityType].Translate(),
            text, sprite: CharacterManager.SkillSprite(design.SpecialAbilityType));
    }
}
