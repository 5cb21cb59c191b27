using System.Numerics;

namespace Quorvane.Game;

/// <summary>What only the game holds of a room.</summary>
public partial class QVRoom
{
    private List<QVItem> moduleItems = [];

    /// <summary>
    /// Whether the room can't be changed now: it is waiting for a reply, or the server doesn't know it yet.
    /// </summary>
    [NotXml] public bool Locked { get; set => field = value || RoomId < 1; }

    /// <summary>Already rearming, so a rearm leaves it out. The game itself never sets this.</summary>
    [NotXml] public bool rearming;
    [NotXml] public bool destroyed;

    /// <summary>The game shows a scaffold on it. What is stored is <see cref="IsConstructing"/>.</summary>
    [NotXml] public bool constructing;

    /// <summary>What armour around it adds.</summary>
    [NotXml] public int defenceEnhance;
    [NotXml] public int fireResistance;
    [NotXml] public int tempDefence;

    /// <summary>How much faster boosters let it reload; 1 without any.</summary>
    [NotXml] public double ReloadModifier { get; set; } = 1;
    [NotXml] public Vector3 ExternalAngles { get; set; }

    /// <summary>In hundredths, like <see cref="ReinforcedHp"/>.</summary>
    [NotXml] public double Hp { get; set; }
    [NotXml] public double ReinforcedHp { get; set; }
    [NotXml] public decimal RushedProgress { get; set; }
    [NotXml] public decimal SwitchBonusProgress { get; set; }
    [NotXml] public Vector2Double Position { get; set; } = new(0, 0);

    /// <summary>What is fitted, in its order.</summary>
    [NotXml]
    public virtual List<QVItem> ModuleItems
    {
        get => moduleItems;
        set
        {
            moduleItems = value;
            ModuleItemIds = [.. value.Select(static item => item.ItemId)];
        }
    }

    /// <summary>Finds the fitted items aboard; what isn't there is left out.</summary>
    public void InitializeModules(QVShip ship)
    {
        var found = new List<QVItem>();
        foreach (var id in ModuleItemIds ?? [])
        {
            if (ship.GetItemByItemId(id) is { } item) found.Add(item);
            else QVSDebug.LogWarning($"Module Item is null: {id}");
        }
        ModuleItems = found;
    }

    /// <summary>Puts the fitted items into the order in which they act.</summary>
    public void RearrangeModulesByPriority() =>
        ModuleItems = [.. ModuleItems.OrderBy(static item => Designs.Find<ItemDesign>(item.ItemDesignId)?.Priority
            ?? 0)];
}
