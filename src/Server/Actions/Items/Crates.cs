using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The goods that come out of crates.</summary>
internal static class Crates
{
    public static void Open(ItemUse use, Action<QVResourceGroup> give)
    {
        var wish = use.Design.CanWishlist ? Wishes.Of(use.Ask, use.Item) : null;
        for (var i = 0; i < use.Count; i++)
        {
            var due = wish == null ? null : Wishes.CountDraw(wish, use.Design);
            foreach (var reward in due == null ? Draw(use.Ask.Random, use.Design) : [due]) give(reward);
        }
        if (wish == null) return;
        use.Ask.Save(wish);
        use.Reply.Add(wish);
    }

    /// <summary>Draws as many of the contents as the design says, none of them twice.</summary>
    private static IEnumerable<QVResourceGroup> Draw(Random random, ItemDesign design)
    {
        var left = design.Content.ToList();
        for (var i = Math.Max(1, design.ModuleArgument); i > 0 && left.Count > 0; i--)
        {
            var drawn = left[random.Next(left.Count)];
            left.Remove(drawn);
            yield return new QVResourceGroup(drawn);
        }
    }
}
