using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that can be done with what is selected: an icon, its price if it has one, and a word.</summary>
public sealed class ActionButton : Component, IHasSubject
{
    private const float Padding = 8;

    public Image icon = null!;
    public Image costIcon = null!;
    public Label cost = null!;
    public Label text = null!;

    /// <summary>The menu rebuilds its buttons whenever something changes.</summary>
    [NotCopied] public object? Subject { get; private set; }

    public void Show(SelectionAction action)
    {
        Subject = action.Name;
        icon.Sprite = Sprites.Current.Find(action.Icon) ?? SpriteDesign.ByKey(action.Icon)?.EngineSprite;
        text.Text = action.Name.Translate();
        cost.Object.Active = action.Cost != null;
        costIcon.Object.Active = action.Cost != null;
        if (action.Cost is { } price)
        {
            costIcon.SetImageSprite(price.GetSpriteForReward(), nativeSize: false);
            cost.Text = price.quantity.ToFormattedString(roundUp: true);
            // A long price takes the icon's place; the word still says what is done.
            icon.Object.Active = icon.Object.Width + costIcon.Object.Width + cost.NaturalSize(float.PositiveInfinity).X
                + Padding <= Object.Width;
        }
        var button = Get<Button>()!;
        button.Dress($"hud.{action.Color.ToString().ToLowerInvariant()}");
        button.Interactable = action.IsUsable;
        button.Clicked.Clear();
        button.Clicked.Add(this, action.Do);
    }
}
