using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Names what is selected, says what state it is in, and shows what can be done with it.</summary>
public sealed partial class SelectionMenu : Component
{
    /// <summary>
    /// The space that five buttons take up, and the gap between two. More buttons share the same space, or they would
    /// cover the buttons at the right.
    /// </summary>
    private const float ActionsWidth = 286, Gap = 4;

    public Image logo = null!;
    public Label nameText = null!;
    public Label stateText = null!;
    public SceneObject actions = null!;
    public Template actionButton = null!;

    private GameEntity? shown;
    private string shownOffer = "";

    public void Show(GameEntity entity)
    {
        shown = entity;
        Object.Active = true;
        Refresh();
        Run(KeepUpToDate());
        if (entity is RoomEntity { RoomDesign.RoomType: RoomType.Council } && UserManager.Instance.user.AllianceId != 0)
            TutorialTips.ShowTip(TutorialTip.DonateTroop);
    }

    public void Hide()
    {
        shown = null;
        Object.Active = false;
    }

    /// <summary>The selected thing is being dragged: the places where it can go must stay visible.</summary>
    public void StepAside(bool aside)
    {
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Alpha = aside ? 0 : 1;
        group.CatchesPointer = !aside;
    }

    /// <summary>Shows the selected thing again, after something has changed what can be done with it.</summary>
    public void Refresh()
    {
        if (!shown.IsAlive()) return;
        logo.Sprite = SelectionTexts.Logo(shown);
        nameText.Text = SelectionTexts.Name(shown);
        stateText.Text = SelectionTexts.State(shown);
        actions.DestroyChildren();
        var offered = Offered(shown);
        shownOffer = TextOf(shown, offered);
        foreach (var action in offered)
        {
            var button = actionButton.Make<ActionButton>(actions);
            button.Object.Width =
                Math.Min(button.Object.Width, MathF.Floor((ActionsWidth + Gap) / offered.Count) - Gap);
            button.Show(action);
            GuideObject.Mark(button.Object, GuideEvent.ProfileButtonClicked,
                action.Place == ActionPlace.Details && GuideController.Instance.LeadsTo(shown));
            if (LessonOf(action) is { } lesson) TutorialObject.Mark(button.Object, lesson);
        }
    }

    private TutorialStep? LessonOf(SelectionAction action) => (action.Place, shown) switch
    {
        (ActionPlace.Details, CharacterEntity) => TutorialStep.TapProfileButton,
        (ActionPlace.Details, RoomEntity { RoomDesign.RoomType: RoomType.Bedroom }) =>
            TutorialStep.TapBedroomProfileButton,
        (ActionPlace.Rules, CharacterEntity) => TutorialStep.TapAIButton,
        _ => null,
    };

    private static List<SelectionAction> Offered(GameEntity entity) =>
        World.Current.FindAll<HomePart>().SelectMany(part => part.ActionsFor(entity))
            .OrderBy(static action => action.Place).ToList();

    /// <summary>Everything visible about what can be done.</summary>
    private static string TextOf(GameEntity entity, List<SelectionAction> offered) => string.Join('|',
        offered.Select(static action =>
                $"{action.Name} {action.Color} {action.IsUsable} {action.Cost?.resourceType} {action.Cost?.quantity}")
            .Prepend(SelectionTexts.Name(entity)));

    /// <summary>Countdowns go on; one that ends, or a changed price, changes the buttons.</summary>
    private IEnumerator<Wait> KeepUpToDate()
    {
        for (var looks = 1; shown.IsAlive(); looks++)
        {
            yield return Wait.Seconds(0.1);
            if (!shown.IsAlive()) yield break;
            stateText.Text = SelectionTexts.State(shown);
            // The countdown has to change together with the one on the room. Looking for all actions takes longer, and
            // is done less often.
            if (looks % 5 == 0 && TextOf(shown, Offered(shown)) != shownOffer) Refresh();
        }
    }
}
