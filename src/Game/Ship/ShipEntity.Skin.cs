using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What is painted on the hull, and how much of it is seen.</summary>
public partial class ShipEntity
{
    public const float DEFAULT_SKIN_OPACITY = 0.375f, SKIN_OPACITY_BASE_MOD = 0.0625f;
    public const string HARDCODED_GALAXY_SKIN_KEY = "QVS_Galaxy_Skin";

    private FrameAnimation? skinAnimation;

    public ShipSkinParticleManager? skinParticleManager;

    /// <summary>Puts a skin over the hull, as large as the ship needs it; null takes it off.</summary>
    public virtual void UpdateSkin(SpriteDesign? skinSprite, ItemDesign? skinDesign)
    {
        skinAnimation.OrNull()?.Stop();
        skinLayer.Active = skinSprite != null;
        if (skinSprite != null)
        {
            var picture = exteriorSkin.Get<Image>()!;
            picture.SetImageSprite(skinSprite, nativeSize: false);
            exteriorSkin.Size = Covering(skinSprite);
            exteriorSkin.LocalScale = Vector3.One;
            ShowSecondLayer(skinDesign, picture);
            if (skinDesign?.Animation is { } animation)
            {
                skinAnimation = AnimationManager.AddAnimationToObject(exteriorSkin, animation);
                skinAnimation.Play();
            }
        }
        if (!skinParticleManager.IsAlive()) return;
        if (skinSprite?.SpriteKey.StartsWith(HARDCODED_GALAXY_SKIN_KEY, StringComparison.Ordinal) == true)
            skinParticleManager.ActivateGalaxySkin();
        else skinParticleManager.DeactivateGalaxySkin();
    }

    /// <summary>Sparkles and the like that come with the skin.</summary>
    public void ActivateSkinParticle(ItemDesign? itemDesign) =>
        skinParticleManager.OrNull()?.ActivateSkinParticle(this, itemDesign);

    public void SetShipSkinParticleOpacity(float alpha) => skinParticleManager.OrNull()?.OnShipOpacityChanged(alpha);

    /// <summary>Fades the hull with all that is on it.</summary>
    public virtual void SetShipExteriorOpacity(float alpha)
    {
        shipExterior.Get<OpacityGroup>()!.Alpha = alpha;
        SetShipSkinParticleOpacity(alpha);
    }

    public virtual void UpdateFleetFlagIcon()
    {
        flagIcon.Active = QVShip.AllianceId != 0;
        if (QVShip.AllianceId == 0 || QVShip.ShipDesign is not { } design) return;
        flagIcon.SetImageSprite(QVShip.AllianceSprite);
        flagIcon.AnchoredPosition = new Vector2(design.FlagX, -design.FlagY);
    }

    /// <summary>The smallest size with the picture's proportions that covers all cells.</summary>
    private Vector2 Covering(SpriteDesign sprite)
    {
        var ship = new Vector2(QVShip.columns, QVShip.rows) * (float)Cell;
        var picture = new Vector2(Math.Max(1, sprite.Width), Math.Max(1, sprite.Height));
        return picture * Math.Max(ship.X / picture.X, ship.Y / picture.Y);
    }

    /// <summary>A second picture that drifts under the first.</summary>
    private void ShowSecondLayer(ItemDesign? skinDesign, Image first)
    {
        var drifts = skinDesign?.ItemDesignKey.Contains("parallax", StringComparison.OrdinalIgnoreCase) == true;
        exteriorSkinSecondLayer.Active = drifts;
        first.SortingOrder = drifts ? 2 : 1;
        if (!drifts) return;
        var layer = exteriorSkinSecondLayer.Get<SkinParallaxController>()!;
        layer.refShipSize = exteriorSkin.Size;
        layer.UpdateSprite(skinDesign!.SkinParticleSprite);
    }
}
