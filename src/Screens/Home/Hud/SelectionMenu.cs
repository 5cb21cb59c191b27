using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Names what is selected, says how it is, and shows what can be done with it.</summary>
public sealed partial class SelectionMenu : Component
{
    private const int MostActions = 5;

    public Image logo = null!;
    public Label nameText = null!;
    public Label stateText = null!;
    public SceneObject actions = null!;
    public Template actionButton = null!;

    private GameEntity? shown;

    public void Show(GameEntity entity)
    {
        shown = entity;
        Object.Active = true;
        Refresh();
        Run(KeepTrue());
    }

    public void Hide()
    {
        shown = null;
        Object.Active = false;
    }

    /// <summary>What is selected is being dragged: where it can be dropped must be seen.</summary>
    public void StepAside(bool aside)
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        (group.Alpha, group.CatchesPointer) = (aside ? 0 : 1, !aside);
    }

    /// <summary>After something has changed what can be done.</summary>
    public void Refresh()
    {
        if (!shown.IsAlive()) return;
        var home = MainSceneController.Instance!;
        logo.Sprite = SelectionTexts.Logo(shown);
        nameText.Text = SelectionTexts.Name(shown);
        stateText.Text = SelectionTexts.State(shown);
        actions.DestroyChildren();
        HomePart[] parts = [home.selection, home.rooms, home.crew, home.items, home.refills, home.ships, MainSceneUIManager.Instance!.roomMenus];
        foreach (var action in parts.SelectMany(part => part.ActionsFor(shown)).OrderBy(static action => action.Place).Take(MostActions))
        {
            var button = actionButton.Make<ActionButton>(actions);
            button.Show(action);
            GuideObject.Mark(button.Object, GuideEvent.ProfileButtonClicked, action.Place == ActionPlace.Details && GuideController.Instance.LeadsTo(shown));
        }
    }

    /// <summary>Countdowns go on; what ends changes the buttons.</summary>
    private IEnumerator<Wait> KeepTrue()
    {
        var before = SelectionTexts.Situation(shown);
        while (shown.IsAlive())
        {
            yield return Wait.Seconds(0.5);
            if (!shown.IsAlive()) yield break;
            stateText.Text = SelectionTexts.State(shown);
            if (SelectionTexts.Situation(shown) is var now && now == before) continue;
            before = now;
            Refresh();
        }
    }
}
