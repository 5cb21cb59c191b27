/*
 * Animates pictures of collected goods on their way to the counters. Both Receive overloads choose
 * a row with RowOf, do nothing for a row that isn't in the scene, and hand a start point to Fly,
 * which builds the picture, moves it and makes the counter's icon swell on landing. Amounts aren't
 * changed here; only HomeScene.animatingResources is, for goods from the ship.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What was collected flies from the ship to its counter, which swells for a moment.</summary>
public sealed partial class ResourcePanel
{
    /// <summary>
    /// In seconds. The third reward of a letter starts after 2 * 0.12 = 0.24 and lands at 0.74.
    /// </summary>
    private const double FlyTime = 0.5, SwellTime = 0.1, Apart = 0.12;
    private const float Swollen = 1.3f;

    public void Receive(Image goods, ItemType type)
    {
        // All other goods come as crates, which hold items.
        var row = type is ItemType.Mineral or ItemType.Gas or ItemType.Vorazir
            ? RowOf(Production.Brings(type))
            : itemStoragePanel;
        if (!row.Object.ActiveInScene
                || MainSceneController.Instance.OrNull()?.view.focusCamera.OrNull() is not { } eye)
            return;
        // Raised only once the flight is certain, because the callback that lowers it runs on
        // landing. An early return placed below this line would leave the count too high.
        HomeScene.animatingResources++;
        Fly(MainSceneUIManager.Instance!.uiLayer, new Vector3(eye.ToScreen(goods.Object.Position), 0), row, delay: 0,
            static () => HomeScene.animatingResources--).Sprite = goods.Sprite;
    }

    /// <summary>Goods from a letter fly one after another, in front of the panel where it was read.</summary>
    public void Receive(IEnumerable<QVResourceGroup> rewards, SceneObject from)
    {
        var place = from.ToWorldPoint(new Vector3(from.Rect.Center, 0));
        foreach (var (at, reward) in rewards.Index())
        {
            // The index also counts rewards whose row is hidden, so a skipped one leaves a gap in
            // the sequence.
            var row = RowOf(reward.resourceType);
            if (row.Object.ActiveInScene)
                Fly(MainSceneController.Instance!.uiCanvas.Object, place, row, at * Apart)
                    .SetImageSprite(reward.GetSpriteForReward(), nativeSize: false);
        }
    }

    private ResourceRow RowOf(CurrencyType type) => type switch
    {
        CurrencyType.Mineral => mineralPanel,
        CurrencyType.Gas => gasPanel,
        CurrencyType.Vorazir => vorazirPanel,
        CurrencyType.Supply => supplyPanel,
        CurrencyType.Character => crewPanel,
        _ => itemStoragePanel,
    };

    /// <summary>The picture that flies.</summary>
    private static Image Fly(SceneObject layer, Vector3 from, ResourceRow row, double delay, Action? landed = null)
    {
        var counter = row.icon.Object;
        var flying = new SceneObject("collected", layer) { Size = counter.Size, Position = from };
        var picture = flying.Add<Image>();
        picture.KeepsAspect = true;
        picture.CatchesPointer = false;
        // The target is worked out before the delay and the flight; a counter that moves meanwhile
        // isn't followed.
        flying.MoveTo(counter.ToWorldPoint(new Vector3(counter.Rect.Center, 0)), FlyTime, delay).With(Ease.QuadIn)
            .Then(() =>
            {
                flying.Destroy();
                landed?.Invoke();
                counter.ScaleTo(new Vector3(Swollen, Swollen, 1), SwellTime)
                    .Then(() => counter.ScaleTo(Vector3.One, SwellTime));
            });
        return picture;
    }
}
