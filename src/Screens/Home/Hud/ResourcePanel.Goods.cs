using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What was collected flies from the ship to its counter, which swells for a moment.</summary>
public sealed partial class ResourcePanel
{
    private const double FlyTime = 0.5, SwellTime = 0.1;
    private const float Swollen = 1.3f;

    public void Receive(Image goods, ItemType type)
    {
        var counter = (type switch
        {
            ItemType.Mineral => mineralPanel,
            ItemType.Gas => gasPanel,
            ItemType.Vorazir => vorazirPanel,
            _ => itemStoragePanel,
        }).icon.Object;
        if (!counter.ActiveInScene || MainSceneController.Instance.OrNone()?.view.focusCamera.OrNone() is not { } eye) return;

        var flying = new SceneObject("collected", MainSceneUIManager.Instance!.uiLayer) { Size = counter.Size, Position = new Vector3(eye.ToScreen(goods.Object.Position), 0) };
        var picture = flying.Add<Image>();
        (picture.Sprite, picture.KeepsAspect, picture.CatchesPointer) = (goods.Sprite, true, false);
        HomeScene.animatingResources++;
        flying.MoveTo(counter.ToWorldPoint(new Vector3(counter.Rect.Center, 0)), FlyTime).With(Ease.QuadIn).Then(() =>
        {
            flying.Destroy();
            HomeScene.animatingResources--;
            counter.ScaleTo(new Vector3(Swollen, Swollen, 1), SwellTime).Then(() => counter.ScaleTo(Vector3.One, SwellTime));
        });
    }
}
