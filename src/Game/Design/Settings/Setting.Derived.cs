namespace Quorvane.Game;

/// <summary>What the texts, ids and flags of the settings mean.</summary>
public partial class Setting
{
    /// <summary>The number of tasks for a day. VIP members have one more.</summary>
    public const int TasksPerDay = 3;

    private Meaning<List<QVResourceGroup>> costsToSearch;
    private Meaning<List<BankGroup>> bankGroups;
    private Meaning<Dictionary<string, string>> remoteValues;

    public SpriteDesign? MerchantShipInteriorSprite => Designs.Find<SpriteDesign>(MerchantShipInteriorSpriteId);
    public SpriteDesign? MerchantShipExteriorSprite => Designs.Find<SpriteDesign>(MerchantShipExteriorSpriteId);
    public SpriteDesign? LoadingTitleSprite => Designs.Find<SpriteDesign>(LoadingTitleSpriteId);
    public SpriteDesign? LoadingSubtitleSprite => Designs.Find<SpriteDesign>(LoadingSubtitleSpriteId);
    public SpriteDesign? LeftLoadingSprite => Designs.Find<SpriteDesign>(LeftLoadingSpriteId);
    public SpriteDesign? RightLoadingSprite => Designs.Find<SpriteDesign>(RightLoadingSpriteId);
    public SpriteDesign? LoadingShipSprite => Designs.Find<SpriteDesign>(LoadingShipSpriteId);

    public string SupportEmail =>
        string.IsNullOrWhiteSpace(SupportEmailString) ? Addresses.Text("SupportEmail") : SupportEmailString;

    /// <summary>
    /// The price of a search for an opponent, by ship level. The last one holds for all higher levels.
    /// </summary>
    public List<QVResourceGroup> CostsToSearch => costsToSearch.Of(CostStringToSearch,
        static text => [.. SharedManager.ParseRewardStrings(text, includeZero: true, separator: ',')]) ?? [];

    /// <summary>The tabs of the bank.</summary>
    public List<BankGroup> BankGroups => bankGroups.Of(BankGroupsString, BankGroup.ReadAll)!;

    /// <summary>
    /// Switches and numbers that this server sets for the game, such
    /// as "ShowLoadingFlare=true|ChallengeLadderUpdateInterval=30".
    /// </summary>
    public Dictionary<string, string> RemoteValues =>
        remoteValues.Of(RemoteValuesString, static text => text!.Split('|', StringSplitOptions.TrimEntries)
            .Select(static value => value.Split('=', 2, StringSplitOptions.TrimEntries))
            .Where(static pair => pair.Length == 2)
            .GroupBy(static pair => pair[0]).ToDictionary(static same => same.Key, static same => same.Last()[1]))!;

    /// <summary>
    /// Whether battles have hazards. The server follows this switch, since it alone decides where a battle takes place.
    /// </summary>
    public bool HasHazards
    {
        get
        {
            var isSwitchedOff = RemoteValues.TryGetValue("HazardsEnabled", out var value)
                && bool.TryParse(value, out var isOn) && !isOn;
            return !isSwitchedOff;
        }
    }

    /// <summary>
    /// Whether the server is under maintenance. The loading scene then lets no player in, and the heartbeat tells those
    /// who are playing.
    /// </summary>
    public bool IsUnderMaintenance(DateTime now) =>
        !string.IsNullOrWhiteSpace(MaintenanceMessage) && MaintenanceDate < now;

    public bool IsFlagEnabled(SettingFlags flag) => ((long)flag & Flags) != 0;

    public bool CheckIfLoadingImagesHaveChanged(Setting? otherSetting) => otherSetting == null ||
        (LoadingTitleSpriteId, LoadingSubtitleSpriteId, LoadingShipSpriteId, LeftLoadingSpriteId, RightLoadingSpriteId)
        !=
        (otherSetting.LoadingTitleSpriteId, otherSetting.LoadingSubtitleSpriteId, otherSetting.LoadingShipSpriteId,
            otherSetting.LeftLoadingSpriteId, otherSetting.RightLoadingSpriteId);

    /// <summary>
    /// The price of changing all the day's tasks at once, after so many were done and changed; null if that is no
    /// longer possible.
    /// </summary>
    public int? PriceOfAllRerolls(int done, int changed) =>
        done < Math.Min(TasksPerDay, TaskRerollMaxCount) && changed < TasksPerDay
            ? (TaskRerollMaxCount - done) * TaskRerollCost : null;
}
