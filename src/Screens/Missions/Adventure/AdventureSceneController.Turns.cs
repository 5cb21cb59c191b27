/*
 * Carries a crew member's turn from its start to the order given to the battle. BeginTurn leads to
 * DecideAdventureTurn, which either lets the battle pick a command or opens the commands panel. A
 * clicked command starts at once, or goes through ShowSelectTargetPanel and then PickTarget, which
 * hands the target to Battle. Two fields link these steps: turnRunning blocks a second decision
 * until EndTurn or CancelTargeting clears it, and lastCommand tells PickTarget what the target is
 * for. The switches for automatic battle and speed are kept in the preferences, and ReadSwitches
 * needs Battle to exist already.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A turn of the player's crew: a command, a target, and the two switches of the fight.</summary>
public sealed partial class AdventureSceneController
{
    private const string AutoKey = "GroundAutoBattleEnabled", SpeedKey = "GroundBattleSpeed";

    /// <summary>
    /// Written by CommandClicked and Strike before a target is picked, and read by PickTarget.
    /// There, Ability casts and any other value attacks.
    /// </summary>
    private AdventureCommandTypes lastCommand = AdventureCommandTypes.Wait;

    /// <summary>A command is being carried out, or is waiting for its target.</summary>
    private bool turnRunning;

    public AdventureControlPanel controlPanel = null!;
    public AbilityCutIn abilityAnimationScreen = null!;

    /// <summary>
    /// Use it only while a figure has its turn, as the battle's current figure is taken without a
    /// null check.
    /// </summary>
    private CharacterAdventureEntity Acting => Battle.currentTurnCharacter!;

    public void BeginTurn(CharacterAdventureEntity figure)
    {
        figure.ShowTurn();
        HideEmptyCards();
        DecideAdventureTurn(figure);
    }

    public void EndTurn(CharacterAdventureEntity figure)
    {
        // Has to be cleared before the next figure begins, because DecideAdventureTurn returns at
        // once while it is set.
        turnRunning = false;
        foreach (var other in Battle.battleCharacterEntities) Dim(other, isDimmed: false);
        Arrange();
    }

    public void DisplayAbilityAnimationScreen(CharacterAdventureEntity caster)
    {
        if (caster.IsOnPlayerSide) abilityAnimationScreen.Show(caster.Character);
    }

    private void DecideAdventureTurn(CharacterAdventureEntity figure)
    {
        // A figure gets one command per turn: a further call while one is being carried out or
        // awaits its target does nothing.
        if (turnRunning) return;
        if (!figure.IsManualTargeting || Battle.autoBattleEnabled)
        {
            controlPanel.commandsPanel.Object.Active = false;
            // The automatic battle may take over while a command is chosen. The other figures are dimmed then.
            foreach (var other in Battle.battleCharacterEntities) Dim(other, isDimmed: false);
            ShowCrewInfo(figure);
            // Set before the battle is called, so that a turn that ended during the call wouldn't
            // be marked as running afterwards.
            turnRunning = true;
            Battle.GiveCharacterRandomCommand(figure, Battle.autoBattleEnabled);
            return;
        }
        if (!pressing) HideCrewInfo(isPlayerSide: false);
        ShowCrewInfo(figure);
        // A fire walker needs no charge: the button switches the fire on or off.
        controlPanel.ShowCommandsPanel(AdventureBattle.CanCharge(figure),
            figure.charged || figure.Character.CharacterDesign?.SpecialAbilityType == SpecialAbilityType.FireWalk);
        // The figure whose command is awaited stays bright and the rest are dimmed, until a target
        // choice, Strike or EndTurn changes that.
        foreach (var other in Battle.battleCharacterEntities) Dim(other, other != figure);
    }

    private void CommandClicked(AdventureCommandTypes command)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Handled before lastCommand is written, so a player who declines to surrender while
        // choosing a target still has the command that the target is meant for.
        if (command == AdventureCommandTypes.Escape)
        {
            AskToSurrender(() =>
            {
                // The battle may have ended while the question was open. There is nothing left to
                // escape from then.
                if (!Battle.battleStarted) return;
                controlPanel.escapeButton.Interactable = false;
                Battle.AttemptEscape();
            });
            return;
        }
        lastCommand = command;
        switch (command)
        {
            case AdventureCommandTypes.Attack:
                ShowSelectTargetPanel(enemies: true, friendly: false, self: false);
                break;
            // The same button has two uses. With a charge it asks for a target; without one the
            // guard fails, the default branch is taken and the figure charges instead.
            case AdventureCommandTypes.Ability when Acting.charged:
                ShowTargetingForAbility(Acting.Character.CharacterDesign!.SpecialAbilityType);
                break;
            default:
                // These commands need no target, so the turn runs from here and the buttons are
                // disabled before the battle acts.
                turnRunning = true;
                controlPanel.ToggleCommandsPanelInteractable(active: false);
                if (command == AdventureCommandTypes.Defend) Battle.SetCharacterToDefend(Acting);
                else if (command == AdventureCommandTypes.Ability) Battle.Charge(Acting);
                else Battle.Wait(Acting);
                break;
        }
    }

    /// <summary>
    /// A player who doesn't surrender carries on where the question came up, such as at the choice of a target.
    /// </summary>
    private static void AskToSurrender(Action surrender) =>
        AlertController.ShowOptionPanel("Surrender".Translate().Capitals(),
            "Are you sure you want to surrender?".Translate(), surrender);

    /// <summary>
    /// Translates an ability into the three groups that may be tapped. There is no default branch,
    /// so an ability type needs a case here to get a target panel.
    /// </summary>
    private void ShowTargetingForAbility(SpecialAbilityType ability)
    {
        switch (ability)
        {
            // These work on the caster alone. Tapping the caster is then just the confirmation.
            case SpecialAbilityType.HealSelfHp or SpecialAbilityType.Invulnerability or SpecialAbilityType.Bloodlust:
                ShowSelectTargetPanel(enemies: false, friendly: false, self: true);
                break;
            case SpecialAbilityType.HealSameRoomCharacters or SpecialAbilityType.AddReload
                or SpecialAbilityType.HealRoomHp or SpecialAbilityType.RemoveDebuffsFromSameRoomCharacters:
                ShowSelectTargetPanel(enemies: false, friendly: true, self: true);
                break;
            case SpecialAbilityType.ProtectRoom:
                ShowSelectTargetPanel(enemies: false, friendly: true, self: false);
                break;
            case SpecialAbilityType.SelfDestruct:
                ShowSelectTargetPanel(enemies: true, friendly: false, self: true);
                break;
            case SpecialAbilityType.DeductReload or SpecialAbilityType.DamageToRoom
                or SpecialAbilityType.DamageToSameRoomCharacters or SpecialAbilityType.DamageToCurrentEnemy
                or SpecialAbilityType.SetFire
                or SpecialAbilityType.Freeze or SpecialAbilityType.FireWalk or SpecialAbilityType.PoisonRoom
                or SpecialAbilityType.PoisonCrew or SpecialAbilityType.XmasExplosion:
                ShowSelectTargetPanel(enemies: true, friendly: false, self: false);
                break;
        }
    }

    /// <summary>
    /// Marks the figures that may be tapped. The self switch decides for the acting figure and
    /// friendly for the others on the player's side: with friendly true and self false, as for
    /// ProtectRoom, the crew mates can be chosen but the acting figure can't.
    /// </summary>
    private void ShowSelectTargetPanel(bool enemies, bool friendly, bool self)
    {
        turnRunning = true;
        // The friendly text serves with or without self. Enemies together with self, as for
        // SelfDestruct, match none of the first three patterns and get the general text.
        controlPanel.ShowSelectTargetPanel((enemies, friendly, self) switch
        {
            (true, false, false) => "Select Enemy Target",
            (false, true, _) => "Select Friendly Target",
            (false, false, true) => "Select Self To Confirm Command",
            _ => "Select Target",
        });
        foreach (var figure in Battle.battleCharacterEntities)
        {
            var isMeant = IsMeant(figure);
            // A dead figure of a meant group can't be chosen, yet it isn't dimmed, because dimming
            // looks at the group alone. The acting figure stays bright even when it is no target
            // itself.
            SetCharacterTargetingState(figure, isMeant && figure.IsAlive);
            Dim(figure, !isMeant && figure != Acting);
        }

        bool IsMeant(CharacterAdventureEntity figure)
        {
            // Must come first: the acting figure would otherwise be judged by its side, and self
            // would have no effect.
            if (figure == Acting) return self;
            return figure.IsOnPlayerSide ? friendly : enemies;
        }
    }

    /// <summary>The turn goes on with another command.</summary>
    private void CancelTargeting()
    {
        // The order matters. Hiding the panel leaves the commands disabled, so they are enabled
        // after it, and turnRunning must be false before DecideAdventureTurn is called below, or
        // that call would return without doing anything.
        HideSelectTargetPanel();
        controlPanel.ToggleCommandsPanelInteractable(active: true);
        turnRunning = false;
        foreach (var other in Battle.battleCharacterEntities) Dim(other, other != Acting);
        // The automatic battle may have been switched on while a target was chosen.
        if (Battle.autoBattleEnabled) DecideAdventureTurn(Acting);
    }

    /// <summary>The commands are visible again, but disabled.</summary>
    private void HideSelectTargetPanel()
    {
        controlPanel.selectTargetPanel.Active = false;
        controlPanel.commandsPanel.Object.Active = true;
        controlPanel.ToggleCommandsPanelInteractable(active: false);
        foreach (var figure in Battle.battleCharacterEntities) SetCharacterTargetingState(figure, state: false);
    }

    /// <summary>Attacks an enemy that was tapped while a command was awaited.</summary>
    private void Strike(CharacterAdventureEntity enemy)
    {
        // Strike skips CommandClicked, so it sets the command itself. An Ability left from an
        // earlier turn would otherwise make PickTarget cast it at the enemy.
        lastCommand = AdventureCommandTypes.Attack;
        // ShowSelectTargetPanel normally sets this, but a direct strike doesn't pass through it.
        turnRunning = true;
        // While a command was awaited, all others were dimmed. Now the enemies take part.
        foreach (var other in Battle.battleCharacterEntities) Dim(other, other.IsOnPlayerSide && other != Acting);
        PickTarget(enemy);
    }

    private void PickTarget(CharacterAdventureEntity target)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Ends the choice before the battle acts: no figure stays marked as a target, and the
        // commands are visible but disabled while the order is carried out.
        HideSelectTargetPanel();
        if (lastCommand == AdventureCommandTypes.Ability) Battle.CastCharacterAbility(Acting, target);
        else Battle.MoveCharacterToAttackTarget(Acting, target, Acting.AdventureAttackAction);
    }

    private void ToggleAutoBattle()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Battle.autoBattleEnabled = !Battle.autoBattleEnabled;
        Preferences.Current.SetInt(AutoKey, Battle.autoBattleEnabled ? 1 : 0);
        Preferences.Current.Save();
        ShowSwitches();
        // Takes over at once only if a command is awaited, which shows in a panel that is both
        // visible and enabled. A command under way has disabled it. If a target is being chosen,
        // CancelTargeting checks the switch later.
        if (Battle.autoBattleEnabled && controlPanel.commandsPanel is { Interactable: true, Object.Active: true }
                && Battle.currentTurnCharacter is { IsOnPlayerSide: true } waiting)
            DecideAdventureTurn(waiting);
    }

    private void ToggleBattleSpeed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Goes round through 1, 2, 3, 5 and back to 1. Any value outside this series also leads to
        // 1.
        AdventureBattle.battleSpeed = AdventureBattle.battleSpeed switch { 1 => 2, 2 => 3, 3 => 5, _ => 1 };
        Preferences.Current.SetFloat(SpeedKey, AdventureBattle.battleSpeed);
        Preferences.Current.Save();
        ShowSwitches();
        background.Speed = AdventureBattle.battleSpeed;
    }

    private void ReadSwitches()
    {
        Battle.autoBattleEnabled = Preferences.Current.GetInt(AutoKey) != 0;
        var kept = Preferences.Current.GetFloat(SpeedKey);
        // Accepts the steps of ToggleBattleSpeed and turns anything else into 1, so a stored 4 or
        // 0 can't become the speed of the battle.
        AdventureBattle.battleSpeed = kept is 2 or 3 or 5 ? kept : 1;
        ShowSwitches();
    }

    private void ShowSwitches()
    {
        controlPanel.autoBattleButtonText.Text = "Auto-Battle".Translate()
            .WithValue((Battle.autoBattleEnabled ? "Enabled" : "Disabled").Translate()).Capitals();
        controlPanel.gameSpeedButtonText.Text = "Battle Speed".Translate()
            .WithValue(string.Create(CultureInfo.CurrentCulture, $"x{AdventureBattle.battleSpeed:0.#}"));
    }

    private static void SetCharacterTargetingState(CharacterAdventureEntity figure, bool state)
    {
        // The arrows are optional decoration, while targetAble is set whether or not they exist.
        figure.targetAble = state;
        figure.selectionArrow.OrNull()?.Active = state;
        figure.circleArrows.OrNull()?.Active = state;
    }

    private static void Dim(CharacterAdventureEntity figure, bool isDimmed)
    {
        // This asks whether the scene object still exists, not whether the figure has health left.
        // The loops over all figures can therefore include one whose object is gone.
        if (figure.Object.IsAlive()) figure.SetDimmed(isDimmed);
    }
}
