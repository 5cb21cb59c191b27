using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Sparkles, stars and drops that some skins bring along.</summary>
public partial class ShipSkinParticleManager : Component
{
    public void InitWithShipEntity(ShipRendererEntity? shipEntity) => Later.Answer();
    public void ActivateSkinParticle(ShipEntity shipEntity, ItemDesign? itemDesign, SceneObject reference) => Later.Answer();
    public void ActivateGalaxySkin(Vector2 textureSize, SceneObject exteriorSkin) => Later.Answer();
    public void DeactivateGalaxySkin() => Later.Answer();
    public void OnShipOpacityChanged(float alpha) => Later.Answer();
}
