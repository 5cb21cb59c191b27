using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The purchase of a skin set, for every place that sells one.</summary>
public static class SkinPurchase
{
    /// <param name="owner">The button's component.</param>
    /// <param name="setBusy">
    /// The button is disabled while an answer is awaited, and works again whatever the answer is. After a failure this
    /// also runs if the owner has been closed, so it must cope with that.
    /// </param>
    /// <param name="done">Also runs if the owner was closed before the answer.</param>
    /// <param name="question">Replaces the question that names the price, if the button shows the price.</param>
    public static void Ask(Component owner, Skin skin, Action<bool> setBusy, Action done, string? question = null)
    {
        var set = skin.SkinSet!;
        if (set.Cost.Count == 0) Buy(owner, set, setBusy, done);
        else
        {
            var price = string.Join(" + ", set.Cost.Select(static part =>
                $"<color=yellow>{part.Counted(part.Written)}</color>"));
            question ??= "Are you sure you want to purchase {0} for {1}?".Filled(
                $"<color=lime>{set.SkinSetName}</color>", price);
            if (skin.SkinType == SkinType.Sticker && ShipColorPickerPanel.StickerObstacle is { } obstacle)
                question += $"\n{obstacle}";
            AlertController.ShowOptionPanel(set.SkinSetName ?? "", question,
                () => CostCheck.Cover(owner.Object, set.Cost, () => Buy(owner, set, setBusy, done)),
                sprite: set.Sprite);
        }
    }

    private static void Buy(Component owner, SkinSet set, Action<bool> setBusy, Action done)
    {
        setBusy(true);
        UserManager.Instance.PurchaseSkin(set.SkinSetId, error =>
        {
            if (error == null) return;
            setBusy(false);
            AlertController.ShowReloadAlert(error.Message);
        }, () =>
        {
            if (owner.IsAlive()) setBusy(false);
            done();
        });
    }
}
