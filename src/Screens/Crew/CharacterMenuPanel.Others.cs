using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Steps from one crew member to the next, on the same page.</summary>
public partial class CharacterMenuPanel
{
    public SceneObject others = null!;
    public Label placeText = null!;

    /// <summary>
    /// All crew members whose menu can be opened, at their posts and in the bar, in the order in which they came.
    /// </summary>
    private List<CharacterEntity> Crew
    {
        get
        {
            var figures = IHomeScene.Current?.playerShipEntity.OrNull()?.characterEntities ?? [];
            return [.. (ShipManager.Instance.PlayerShip?.Characters ?? []).Select(crew =>
                figures.Find(figure => figure.IsAlive() && figure.Character.CharacterId == crew.CharacterId))
                .OfType<CharacterEntity>().Where(figure => figure.Character.IsAvailable || figure == Entity)];
        }
    }

    /// <summary>Shows the crew member's place among the others. During a lesson the others can't be reached.</summary>
    private void ShowPlace()
    {
        var crew = Crew;
        var place = crew.FindIndex(figure => figure == Entity);
        others.Active = place >= 0 && crew.Count > 1 && !TutorialManager.tutorialing
            && GuideController.Instance.GetCurrentGuideType() != GuideType.UpgradeCharacter;
        placeText.Text = string.Create(CultureInfo.InvariantCulture, $"{place + 1}/{crew.Count}");
    }

    private void ShowNext(int step)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var crew = Crew;
        var page = currentTab;
        if (crew.Count == 0) return;
        selectedCrew = crew[(crew.FindIndex(figure => figure == Entity) + step + crew.Count) % crew.Count].Object;
        Begin();
        if (tabButtons[page].Active) ShowTab(page, playSound: false);
    }
}
