namespace Quorvane.Game;

public partial class Setting
{
    /// <summary>Members have one more.</summary>
    public const int TasksOfADay = 3;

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

    public string SupportEmail => string.IsNullOrWhiteSpace(SupportEmailString) ? Addresses.Text("SupportEmail") : SupportEmailString;

    /// <summary>What a search for an opponent costs, for each ship level; the last one holds for all above.</summary>
    public List<QVResourceGroup> CostsToSearch => costsToSearch.Of(CostStringToSearch, static text => [.. SharedManager.ParseRewardStrings(text, includeZero: true, separator: ',')]) ?? [];

    /// <summary>The tabs of the bank.</summary>
    public List<BankGroup> BankGroups => bankGroups.Of(BankGroupsString, BankGroup.ReadAll)!;

    /// <summary>Switches and numbers of the game that this server sets: "ShowLoadingFlare=true|ChallengeLadderUpdateInterval=30".</summary>
    public Dictionary<string, string> RemoteValues => remoteValues.Of(RemoteValuesString, static text => text!.Split('|', StringSplitOptions.TrimEntries)
        .Select(static value => value.Split('=', 2, StringSplitOptions.TrimEntries)).Where(static pair => pair.Length == 2)
        .GroupBy(static pair => pair[0]).ToDictionary(static same => same.Key, static same => same.Last()[1]))!;

    /// <summary>The server obeys this switch: it alone says where a battle takes place.</summary>
    public bool HasHazards => !RemoteValues.TryGetValue("HazardsEnabled", out var value) || !bool.TryParse(value, out var isOn) || isOn;

    /// <summary>Nobody plays: the loading scene keeps out who comes, and the heartbeat tells who is there.</summary>
    public bool IsMaintainedAt(DateTime now) => !string.IsNullOrWhiteSpace(MaintenanceMessage) && MaintenanceDate < now;

    public bool IsFlagEnabled(SettingFlags flag) => ((long)flag & Flags) != 0;

    public bool CheckIfLoadingImagesHaveChanged(Setting? otherSetting) => otherSetting == null ||
        (LoadingTitleSpriteId, LoadingSubtitleSpriteId, LoadingShipSpriteId, LeftLoadingSpriteId, RightLoadingSpriteId) !=
        (otherSetting.LoadingTitleSpriteId, otherSetting.LoadingSubtitleSpriteId, otherSetting.LoadingShipSpriteId, otherSetting.LeftLoadingSpriteId, otherSetting.RightLoadingSpriteId);

    /// <summary>To change all tasks of the day at once, after so many were done and changed; none once that is over.</summary>
    public int? PriceOfAllRerolls(int done, int changed) =>
        done < Math.Min(TasksOfADay, TaskRerollMaxCount) && changed < TasksOfADay
            ? (TaskRerollMaxCount - done) * TaskRerollCost : null;
}
