using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One of the badges that a fleet can choose.</summary>
public sealed class BadgeItem : Component
{
    public Image icon = null!;

    public SpriteDesign? badgeSprite { get; private set; }

    [NotCopied] private Action<SpriteDesign>? selectAction { get; set; }

    /// <summary>Fills a list with all badges on offer.</summary>
    public static void List(SceneObject list, Template cell, Action<SpriteDesign> select)
    {
        list.DestroyChildren();
        foreach (var id in SettingsManager.Instance.settings.AllianceBadgeSpriteIds)
        {
            if (Designs.Find<SpriteDesign>(id) is not { } sprite) continue;
            var badge = cell.Make<BadgeItem>(list);
            badge.badgeSprite = sprite;
            badge.selectAction = select;
            badge.icon.SetImageSprite(sprite);
        }
    }

    public void SelectBadge()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (badgeSprite is { } sprite) selectAction?.Invoke(sprite);
    }
}
