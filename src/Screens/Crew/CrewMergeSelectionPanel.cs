/*
 * Lists the crew members that can be consumed and hands the confirmed one to the caller. Open
 * stores the caller's action and builds a cell for each candidate; a tap goes to SelectCrew, which
 * keeps the choice. ConsumeButtonClicked checks that choice, asks for confirmation, and only then
 * closes the panel and invokes the action. The merge itself is left to that action.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Asks which copy is to make a crew member better.</summary>
public sealed class CrewMergeSelectionPanel : MenuPanel
{
    private static readonly Color Spared = new(0.5f, 0.5f, 0.5f);

    private QVCharacter? consumingCharacter;
    private Action<QVMainCharacter>? consumeAction;
    /// <summary>
    /// The choice is kept as a figure, not a record, because SelectCrew also needs it to find the
    /// cell to mark.
    /// </summary>
    private CharacterUIEntity? chosen;

    public SceneObject candidates = null!;
    public Template candidate = null!;
    public Button consumeButton = null!;

    public void Open(QVCharacter consuming, Action<QVMainCharacter> consume)
    {
        consumingCharacter = consuming;
        consumeAction = consume;
        candidates.DestroyChildren();
        foreach (var member in CrewMergePage.Candidates(consuming))
        {
            var cell = candidate.Make(candidates);
            var figure = CharacterManager.Instance.CreateFigure(cell.Find("place")!, member);
            figure.StandStill();
            // Favourites stay in the list, greyed and with a lock. They can be chosen and looked
            // at, but ConsumeButtonClicked refuses them.
            if (member.IsFavourite) figure.SetPartsColor(Spared, includeSubPart: false, includeAccessory: false);
            var favourite = cell.Find("lock")!;
            favourite.Active = member.IsFavourite;
            favourite.SetImageSprite(SpriteManager.GetSpriteByKey("FavouriteLock_On"));
            cell.Find("level")!.Get<Label>()!.Text =
                $"{"Lv.".Translate()}{member.Level.ToString(CultureInfo.InvariantCulture)}";
            cell.Get<Button>()!.Clicked.Add(this, () => SelectCrew(figure));
            // The first candidate is chosen in advance, without the click sound; the later ones
            // find a living choice and leave it. With no candidates nothing gets chosen, and the
            // consume button's handler returns early.
            if (!chosen.IsAlive()) SelectCrew(figure, isQuiet: true);
        }
        ShowMenu();
    }

    /// <summary>Chooses a crew member. A tap on the chosen one opens its profile.</summary>
    private void SelectCrew(CharacterUIEntity figure, bool isQuiet = false)
    {
        if (!isQuiet) SoundManager.Instance.PlaySound("Click.ogg");
        if (chosen == figure)
        {
            figure.OpenCrewStatsProfileMenu();
            return;
        }
        chosen = figure;
        consumeButton.Interactable = true;
        // The figure sits inside its cell, so the cell above it is the one to mark, and the others
        // lose their mark in the same pass.
        foreach (var cell in candidates.Children) cell.Get<Button>()!.IsSelected = figure.Object.IsBelow(cell);
    }

    private void ConsumeButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The figure's record has the general type, while the action takes a QVMainCharacter; the
        // pattern also stops when the figure is gone.
        if (chosen.OrNull()?.Character is not QVMainCharacter member || consumingCharacter == null) return;
        if (member.IsFavourite)
        {
            AlertController.ShowAlert("Error".Translate(),
                "You cannot consume this crew because you have locked it as a favourite.".Translate(), isError: true);
            return;
        }
        AlertController.ShowOptionPanel(CrewMergePage.Title,
            "Are you sure you want to consume {0} to enhance {1}?".Filled(Named(member), Named(consumingCharacter)),
            yes =>
            {
                if (!yes) return;
                // The panel closes before the action runs, as the action goes on to put up a wait
                // panel. The member was captured before the question, so the answer applies to the
                // one that was named in it.
                CloseMenu();
                consumeAction?.Invoke(member);
            });
    }

    private static string Named(QVCharacter crew) =>
        string.Create(CultureInfo.InvariantCulture,
            $"<color=yellow>{"Lv.".Translate()}{crew.Level}</color> <color=lime>{crew.ShownName}</color>");
}
