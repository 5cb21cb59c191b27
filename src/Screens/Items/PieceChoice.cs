using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Which pieces of gear a recipe takes. Each has a bonus of its own, so the player chooses.</summary>
public sealed class PieceChoice : Component
{
    /// <summary>Pieces that the player chose to spend, in their order.</summary>
    private readonly List<QVItem> selectedIngredientItems = [];
    private List<QVResourceGroup> ingredients = [];
    private int times = 1;

    public SceneObject upgradeIngredientsCounterPanel = null!, upgradeIngredientsContainer = null!;
    public Template upgradeIngredientPrefab = null!, upgradeIngredientSelectionPrefab = null!;

    /// <summary>The chosen pieces have changed, or the number that is needed.</summary>
    public Signal Changed { get; } = new();

    /// <summary>
    /// Pieces stay chosen when fewer are needed, until the player takes some back. So the numbers must be equal.
    /// </summary>
    public bool IsComplete => ingredients.TrueForAll(ingredient => Chosen(ingredient) == Needed(ingredient));

    /// <summary>The chosen ones, as the server wants them.</summary>
    public string Ids => string.Join(',', selectedIngredientItems.Select(static item => item.ItemId));

    /// <summary>Starts again, with nothing chosen.</summary>
    public void Clear()
    {
        selectedIngredientItems.Clear();
        upgradeIngredientsContainer.DestroyChildren();
    }

    public void Offer(ItemDesign target)
    {
        foreach (var item in target.Ingredients.Where(UpgradeSection.HasBonusStats)
            .SelectMany(static entry => ItemPart.Ship!.GetAllItemsByItemDesignId(entry.resourceId))
            .Where(static item => item.Quantity > 0))
            upgradeIngredientSelectionPrefab.Make<UpgradeIngredientSelection>(upgradeIngredientsContainer)
                .Initialize(item, cell => IngredientItemSelected(item, cell));
    }

    /// <summary>Counts how much is chosen of what it takes to make this many of the item.</summary>
    public void ShowCounter(ItemDesign? target, int quantity)
    {
        ingredients = target?.Ingredients ?? [];
        times = quantity;
        RefreshSelectionIngredientCounter();
    }

    public void IngredientItemSelected(QVItem item, UpgradeIngredientSelection cell)
    {
        if (!selectedIngredientItems.Remove(item))
        {
            if (ingredients.Find(ingredient => ingredient.resourceId == item.ItemDesignId) is not { } wanted
                    || Chosen(wanted) >= Needed(wanted))
                return;
            selectedIngredientItems.Add(item);
        }
        cell.ToggleSelectionDisplay();
        RefreshSelectionIngredientCounter();
    }

    private int Needed(QVResourceGroup ingredient) => ingredient.quantity * times;
    private int Chosen(QVResourceGroup ingredient) =>
        selectedIngredientItems.Count(item => item.ItemDesignId == ingredient.resourceId);

    private void RefreshSelectionIngredientCounter()
    {
        upgradeIngredientsCounterPanel.DestroyChildren();
        foreach (var ingredient in ingredients)
        {
            var cell = upgradeIngredientPrefab.Make<UpgradeIngredientItem>(upgradeIngredientsCounterPanel);
            cell.ingredient = ingredient;
            cell.icon.SetImageSprite(ingredient.GetSpriteForReward());
            cell.amountText.Text = $"<color={(Chosen(ingredient) == Needed(ingredient) ? "lime" : "red")}>{Chosen(ingredient)}</color>/{Needed(ingredient)}";
        }
        Changed.Raise();
    }
}
