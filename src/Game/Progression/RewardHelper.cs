namespace Quorvane.Game;

/// <summary>Checks rewards against the player's stores, and puts them aboard once the server has given them.</summary>
public static class RewardHelper
{
    /// <summary>Used in place of a quantity or capacity for a type that isn't stored.</summary>
    private const int NoStore = -1;

    /// <summary>
    /// The goods of a reply. They come aboard once the whole reply has been read: items first, then rooms, then crew.
    /// </summary>
    public sealed class Gains
    {
        private readonly List<QVItem> items = [];
        private readonly List<QVRoom> rooms = [];
        private readonly List<QVCharacter> crew = [];

        /// <summary>Marks everything that arrives as new, even if the player already has some.</summary>
        public bool AreNew { get; init; }

        public bool HasItems => items.Count > 0;
        public bool HasRooms => rooms.Count > 0;
        public bool HasCrew => crew.Count > 0;

        public ServerCall Read(ServerCall call) => call.Read<QVMainItem>("Item", items.Add)
            .Read<QVMainRoom>("Room", rooms.Add).Read<QVMainCharacter>("Character", crew.Add).Then(TakeAboard);

        private void TakeAboard()
        {
            foreach (var item in items) item.IsNew |= AreNew;
            foreach (var member in crew) member.IsNew |= AreNew;
            ProcessRewards(items);
            if (rooms.Count > 0) ProcessRewards(rooms);
            if (crew.Count > 0) ProcessRewards(crew);
        }
    }

    /// <summary>Finds rewards for which there is no space. Each one is checked by itself.</summary>
    /// <param name="errorCount">The number of rewards whose store is already full.</param>
    public static void ProcessResourceGroup(IEnumerable<QVResourceGroup> resourceGroups, bool acceptPartialLosses,
        out string errorString, out int errorCount)
    {
        var sentences = new List<string>();
        errorCount = 0;
        foreach (var group in resourceGroups)
        {
            var space = group.resourceType == CurrencyType.Item
                ? ItemManager.GetItemDesignByID(group.resourceId)?.ItemSpace ?? 0
                : 1;
            var count = GetPlayerResourceCount(group.resourceType);
            var capacity = GetPlayerResourceCapacity(group.resourceType);
            if (space < 1 || capacity == NoStore) continue;
            var lost = group.quantity - (capacity - count) / space;
            var kind = new QVResourceGroup { resourceType = group.resourceType }.GetRewardName();
            if (count >= capacity)
            {
                errorCount++;
                sentences.Add($"{"Your {0} storage is full".Filled(kind)}. {"Please build or upgrade the required storage rooms to collect.".Translate()}");
            }
            else if (!acceptPartialLosses && lost > 0)
                sentences.Add("Your {0} storage is almost full. You will lose {1} {2} if you continue.".Filled(
                    group.GetRewardName(), lost, kind));
        }
        // Several goods for the same full store need one sentence.
        errorString = string.Join(' ', sentences.Distinct());
    }

    /// <summary>
    /// Collects rewards. If a store is full they stay, and if one is nearly full the player is asked. After a "no" they
    /// can still be collected later.
    /// </summary>
    public static void CollectWithCare(IEnumerable<QVResourceGroup> rewards, Action collect)
    {
        ProcessResourceGroup(rewards, acceptPartialLosses: false, out var warning, out var full);
        if (warning.Length == 0)
        {
            collect();
            return;
        }
        SoundManager.Instance.PlaySound("Click.ogg");
        if (full > 0) AlertController.ShowAlert("Not enough storage".Translate(), warning, isError: true);
        else AlertController.ShowOptionPanel("Not enough storage".Translate(), warning, yes => { if (yes) collect(); },
            "Continue".Translate(), "Cancel".Translate());
    }

    /// <summary>The quantity in the player's store; -1 for a type without a store.</summary>
    public static int GetPlayerResourceCount(CurrencyType type) => type switch
    {
        CurrencyType.Gas => ShipManager.Instance.PlayerShip?.TotalGas ?? 0,
        CurrencyType.Mineral => ShipManager.Instance.PlayerShip?.TotalMinerals ?? 0,
        CurrencyType.Item => ShipManager.Instance.PlayerShip?.TotalItemSpaceUsed ?? 0,
        CurrencyType.Supply => UserManager.Supplies,
        _ => NoStore,
    };

    public static int GetPlayerResourceCapacity(CurrencyType type) => type switch
    {
        CurrencyType.Gas => ShipManager.Instance.PlayerShip?.GasCapacity ?? 0,
        CurrencyType.Mineral => ShipManager.Instance.PlayerShip?.MineralCapacity ?? 0,
        CurrencyType.Item => ShipManager.Instance.PlayerShip?.ItemCapacity ?? 0,
        CurrencyType.Supply => ShipManager.Instance.PlayerShip?.SupplyCapacity ?? 0,
        _ => NoStore,
    };

    /// <summary>Puts items aboard. Each comes with its new total.</summary>
    public static void ProcessRewards(List<QVItem> items)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        foreach (var item in items)
        {
            if (item.ItemDesign?.ItemType == ItemType.Mineral) ship.TotalMinerals = item.Quantity;
            else if (item.ItemDesign?.ItemType == ItemType.Gas) ship.TotalGas = item.Quantity;
            else ship.AddItemToShip(item);
        }
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    public static void ProcessRewards(List<QVRoom> rooms)
    {
        if (ShipManager.Instance.PlayerShip is not { } ship) return;
        foreach (var room in rooms.OfType<QVMainRoom>()) ship.AddRoom(room);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    public static void ProcessRewards(List<QVCharacter> characters)
    {
        foreach (var member in characters.OfType<QVMainCharacter>()) CharacterManager.Instance.AddCharacter(member);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }
}
