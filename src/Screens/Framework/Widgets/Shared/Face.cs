using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A player's picture, with the ribbon that they wear and, where the league counts, in front of its plate.
/// </summary>
public sealed class Face : Component
{
    /// <summary>The sprite that stands for no ribbon. Beside a message it is drawn like any other.</summary>
    private const int NoRibbon = 454;

    public Image picture = null!;
    public Image? ribbon;
    public Image? ground;

    /// <summary>The league's plate takes the place of the background.</summary>
    public bool showsLeague;

    public void Show(QVUser user) =>
        Show(user.Face, user.RibbonSpriteId == NoRibbon ? 0 : user.RibbonSpriteId, user.ShownTrophy);

    /// <summary>Shows the writer of a message as they looked then.</summary>
    public void Show(QVMessage message) => Show(message.Face, message.RibbonSpriteId, message.Trophy);

    public void Show(SpriteDesign? face, int ribbonId = 0, int trophies = 0)
    {
        picture.LoadImageSprite(face);
        if (ribbon.IsAlive())
        {
            var worn = Designs.Find<SpriteDesign>(ribbonId);
            ribbon.Object.Active = worn != null;
            if (worn != null) ribbon.LoadImageSprite(worn, new SpriteSettings { nativeSize = false });
        }
        if (showsLeague && LeagueManager.GetLeagueForTrophyCount(trophies)?.BackgroundSprite is { } plate)
            ground.LoadImageSprite(plate, new SpriteSettings { nativeSize = false, imageType = ImageKind.Sliced });
    }
}
