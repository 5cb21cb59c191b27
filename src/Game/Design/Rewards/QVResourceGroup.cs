using System.Globalization;

namespace Quorvane.Game;

/// <summary>One entry of a reward or a cost: "vorazir:50", "item:145x3", "item:145(Attack,1.5)x2".</summary>
public partial class QVResourceGroup
{
    public const int GasItemDesignId = 2, MineralItemDesignId = 3;

    public int quantity;

    /// <summary>The id of the record that the entry stands for. The code that makes the entry sets it.</summary>
    public int databaseId;

    /// <summary>
    /// The id of a design, or of one of the player's crew members or rooms. Gas and minerals have their item's id if
    /// they were read from a text, and 0 if they were made by code.
    /// </summary>
    public int resourceId;
    public string rewardString = "";
    public string resourceTypeString = "";
    public CurrencyType resourceType;

    /// <summary>The bonus of an enhanced item: the stat and its value.</summary>
    public string enhancementString = "";
    public double enhancementValue;

    /// <summary>The piece that the entry carries. Texts have none; it is only copied.</summary>
    public QVItem? qvItem;

    public QVResourceGroup() { }

    public QVResourceGroup(QVResourceGroup copy)
    {
        quantity = copy.quantity;
        databaseId = copy.databaseId;
        resourceId = copy.resourceId;
        resourceType = copy.resourceType;
        rewardString = copy.rewardString;
        resourceTypeString = copy.resourceTypeString;
        qvItem = copy.qvItem;
        enhancementString = copy.enhancementString;
        enhancementValue = copy.enhancementValue;
    }

    /// <param name="id">The design of what is counted; money has none.</param>
    public QVResourceGroup(CurrencyType type, int amount, int id = 0)
    {
        resourceType = type;
        quantity = amount;
        resourceId = id;
    }

    /// <summary>The items of this kind on the player's ship.</summary>
    public QVItem? QvItem => CurrentPlayer.Instance.Item(resourceType switch
    {
        CurrencyType.Gas => GasItemDesignId,
        CurrencyType.Mineral => MineralItemDesignId,
        _ => resourceId,
    });

    /// <summary>
    /// The number that the player can put into a recipe. For gear with a bonus, each piece is a stack, and pieces that
    /// crew members wear count, too.
    /// </summary>
    public int Spendable
    {
        get
        {
            if (QvItem is not { } held) return 0;
            return held.ItemDesign?.HasBonusStats == true
                ? CurrentPlayer.Instance.Ship?.GetItemCountByItemDesignId(resourceId) ?? 0
                : held.QuantityAvailable;
        }
    }

    public const string ItemLimitObstacle = "You have reached the maximum limit of this item.";

    /// <summary>The reason why the player can't buy that many more of an item; null if nothing prevents it.</summary>
    public string? LimitObstacle => resourceType == CurrencyType.Item
        && QvItem is { ItemDesign.MaxCount: > 0 and var max } held && held.Quantity + quantity > max
        ? ItemLimitObstacle : null;

    /// <summary>The type for a word. An unknown word is an item.</summary>
    public static CurrencyType RewardItemTypeStringToEnum(string itemType) =>
        CurrencyInfo.Of(itemType) is { IsReward: true } info ? info.Type : CurrencyType.Item;

    /// <summary>Reads an entry. A part that should be a number and isn't counts as 0.</summary>
    public void ParseRewardString(string parsedRewardString)
    {
        var parts = parsedRewardString.Split(':');
        var rest = parts[^1];
        rewardString = parsedRewardString;
        resourceTypeString = parts[0];
        resourceType = RewardItemTypeStringToEnum(parts[0]);
        enhancementString = "";
        enhancementValue = 0;
        resourceId = resourceType switch
        {
            CurrencyType.Gas => GasItemDesignId,
            CurrencyType.Mineral => MineralItemDesignId,
            _ => 0,
        };

        var (open, times) = (rest.IndexOf('(', StringComparison.Ordinal), rest.LastIndexOf('x'));
        if (open >= 0)
        {
            resourceId = Number(rest[..open]);
            quantity = times >= 0 ? Number(rest[(times + 1)..]) : 0;
            var enhancement = rest[(open + 1)..].Split(')')[0].Split(',');
            enhancementString = enhancement[0];
            enhancementValue = double.TryParse(enhancement[^1], NumberStyles.Float, CultureInfo.InvariantCulture,
                out var value) ? value : 0;
        }
        else if (times >= 0)
        {
            resourceId = Number(rest[..rest.IndexOf('x', StringComparison.Ordinal)]);
            quantity = Number(rest[(times + 1)..]);
        }
        // A lone number after "situation:" is its quantity, not an id.
        else if (CurrencyInfo.Of(resourceTypeString) is
        {
            IsReward: true, Follows: CurrencyInfo.Rest.Id,
            Type: not CurrencyType.Situation
        })
        {
            resourceId = Number(rest);
            quantity = 1;
        }
        else quantity = Number(rest);
    }

    /// <summary>
    /// The entry as text; empty for a type that rewards and prices can't have. The one exception is "ai", which is
    /// written.
    /// </summary>
    public string ConvertCurrencyTypeToStringFormat(bool returnTypeString = true, bool showQuantity = true)
    {
        var info = CurrencyInfo.Of(resourceType);
        if (returnTypeString && !info.IsReward && info.Type != CurrencyType.AI) return "";
        var prefix = returnTypeString ? info.Word + ":" : "";
        var isEnhanced = !string.IsNullOrWhiteSpace(enhancementString);
        if (!isEnhanced && resourceId == 0) return string.Create(CultureInfo.InvariantCulture, $"{prefix}{quantity}");
        var enhancement =
            isEnhanced ? string.Create(CultureInfo.InvariantCulture, $"({enhancementString},{enhancementValue})") : "";
        var times = showQuantity ? string.Create(CultureInfo.InvariantCulture, $"x{quantity}") : "";
        return string.Create(CultureInfo.InvariantCulture, $"{prefix}{resourceId}{enhancement}{times}");
    }

    private static int Number(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
