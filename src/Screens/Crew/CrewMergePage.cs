/*
 * Shows the merge tiers of a crew member and carries a merge through from choice to animation.
 * Begin comes first: it stores the crew member and the callback and draws the tiers.
 * OpenMergeCrewSelection lets the player pick a copy, which ConsumedCrewSelected sends to the
 * server. On success CrewConsumed plays the transition, and when that closes, the tiers are drawn
 * again and the callback runs. The boost level of the last drawing is kept, so that the redraw can
 * tell which tier is new.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Copies of a crew member let it learn more, tier by tier.</summary>
public sealed class CrewMergePage : Component
{
    private CharacterEntity? crew;
    private CharacterUIEntity? figure;
    private Action? changed;
    private int _lastBoostLevel;

    public SceneObject place = null!;
    public SceneObject tiers = null!;
    public Template tier = null!;

    /// <summary>Merging has the same name as its research.</summary>
    public static string Title => Designs.Find<ResearchDesign>(CharacterManager.MergeResearch)?.ResearchName ?? "";

    /// <summary>Whether there is another tier, and a crew member to merge for it.</summary>
    public bool CanMerge => crew.OrNull()?.Character is { } own
        && own.BoostLevel < (own.CharacterDesign?.MaxBoostLevel ?? 0) && Candidates(own).Any();

    /// <summary>
    /// Without a player ship the result is empty. The filter runs anew whenever the result is
    /// enumerated, so it follows the current state of the crew.
    /// </summary>
    public static IEnumerable<QVMainCharacter> Candidates(QVCharacter consuming) =>
        (ShipManager.Instance.PlayerShip?.QVMainCharacters ?? []).Where(other => other.CanBeConsumedBy(consuming));

    public void Begin(CharacterEntity entity, Action then)
    {
        crew = entity;
        changed = then;
        // Taken over before the first drawing, so tiers reached earlier appear as reached and play
        // no animation.
        _lastBoostLevel = entity.Character.BoostLevel;
        place.DestroyChildren();
        // The figure gets a record of its own with just design and name, so posing it here leaves
        // the crew member's record alone.
        figure = CharacterManager.Instance.CreateFigure(place, new QVCharacter
        {
            CharacterDesignId = entity.Character.CharacterDesignId, CharacterName = entity.Character.CharacterName
        });
        figure.StandStill();
        UpdateMergePanel();
    }

    public void OpenMergeCrewSelection()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (crew.OrNull()?.Character is { } own && Open<CrewMergeSelectionPanel>() is { } panel)
            panel.Open(own, ConsumedCrewSelected);
    }

    private void MergeInfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowAlert(Title,
            "A selected crew's training capacity can be enhanced by consuming a copy of the crew. The crew to be consumed must be a valid and unoccupied crew that has not been enhanced previously and is equal or lower level to the enhanced crew.".Translate());
    }

    private void UpdateMergePanel()
    {
        if (crew.OrNull()?.Character is not { } own) return;
        tiers.DestroyChildren();
        var bonuses = own.CharacterDesign?.BoostValues ?? [];
        for (var i = 0; i < bonuses.Length; i++)
        {
            var row = tier.Make<CrewMergeTierPanel>(tiers);
            row.InitializeUI(i, bonuses[i]);
            // Tier i is reached at boost level i + 1. If the level went from 1 to 2, row 0 is
            // drawn as reached, row 1 is new and row 2 stays locked. The new row starts out locked
            // so that its lock can open.
            var isNew = _lastBoostLevel < own.BoostLevel && own.BoostLevel == i + 1;
            row.SetUIState(i < own.BoostLevel && !isNew);
            if (!isNew) continue;
            row.PlayAnimation();
            Motion.After(row, 0.5, PlayMergeAnimation);
            // The row's own animation is over after about 2 seconds and has faded the ground out
            // by then; this sets the lasting look and brings the ground back.
            Motion.After(row, 2.5, () => row.SetUIState(reached: true));
        }
        // From now on this level counts as seen, so another redraw doesn't repeat the animation.
        _lastBoostLevel = own.BoostLevel;
    }

    /// <summary>Three turns in white.</summary>
    private void PlayMergeAnimation()
    {
        if (figure.OrNull() is not { } turning) return;
        turning.PlayWhiteTransformAnimation();
        // The cosine as width narrows the figure, mirrors it at half a turn and widens it again.
        // After three full turns it is back at 1, so the figure ends facing as it began.
        Motion.Count(turning, start: 0, end: 3 * MathF.Tau, 1,
            turn => turning.figure.LocalScale = turning.figure.LocalScale with { X = MathF.Cos(turn) });
    }

    private void ConsumedCrewSelected(QVMainCharacter consumed)
    {
        // The entity is held in a local, so the server's answer still concerns this crew member if
        // Begin has since set another.
        if (crew.OrNull() is not { } entity) return;
        AlertController.ShowWaitPanel("Please wait...".Translate());
        CharacterManager.Instance.ConsumeCharacter(consumed.CharacterId, entity.Character.CharacterId,
            (error, _) => CrewConsumed(error, entity, consumed));
    }

    private void CrewConsumed(QVServerMessage? error, CharacterEntity consuming, QVMainCharacter consumed)
    {
        // The wait panel goes first, for success and refusal alike. A refusal ends here and leaves
        // the tiers as they were drawn.
        AlertController.HideWaitPanel();
        if (error != null)
        {
            AlertController.ShowRefusal(error);
            return;
        }
        if (consuming.IsAlive()) consuming.UpdateUI();
        MainSceneUIManager.Instance.OrNull()?.UpdateAllResourcePanels(refreshInventory: true);
        // The redraw waits until the transition closes, so the new tier lights up in view and not
        // behind it. By then this page may be gone.
        if (Open<CrewMergeTransition>() is { } scene) scene.Play(consuming.Character, consumed, () =>
        {
            if (IsDestroyed) return;
            UpdateMergePanel();
            changed?.Invoke();
        });
    }

    private static T? Open<T>() where T : MenuPanel
    {
        // The panel is looked up by the name of its class, so renaming a panel class also changes
        // the name asked for here. The result is null if no panel could be made.
        var panel =
            MenuPanelController.CreateMenuPanel(typeof(T).Name, GameController.CurrentSceneController?.GetMenuPanel());
        if (panel.IsAlive()) panel.Active = true;
        return panel?.Get<T>();
    }
}
