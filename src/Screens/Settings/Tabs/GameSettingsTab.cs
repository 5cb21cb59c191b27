/*
 * Offers switches and a zoom slider that are written to Preferences at once, so nothing here waits
 * in clonedHashMap. Each change ends in UpdateButtonStates, which reads the state back from
 * Configuration instead of remembering it in the rows.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What is shown and reported while playing.</summary>
public sealed class GameSettingsTab : SerializableSettingTab
{
    public SettingRow crewSidebar = null!, crewWander = null!, crewHeadgear = null!, battleAlarm = null!,
        damageText = null!, taskNotifications = null!, seasonProgress = null!, battleReport = null!,
        battleFrames = null!;
    public SceneObject zoomPanel = null!;
    public Label zoomValue = null!;
    public Slider zoomSlider = null!;

    // Some settings are stored the other way round: 1 switches them off.
    public void ToggleCrewSidebar() => Save("CrewSidebarDisabled", Configuration.CrewSidebarDisabled ? 0 : 1);
    public void ToggleCrewWander() => Save("CrewWanderDisabled", Configuration.CrewWanderDisabled ? 0 : 1);
    public void ToggleBattleAlarm() => Save("BattleAlarmDisabled", Configuration.BattleAlarmDisabled ? 0 : 1);
    /// <summary>
    /// Here 1 switches the setting on, but the step is the same: what is written is the opposite of
    /// the current state.
    /// </summary>
    public void ToggleBattleShowingDamageText() =>
        Save("BattleShowingDamageText", Configuration.BattleShowingDamageText ? 0 : 1);
    public void ToggleBattlePassProgressUI() =>
        Save("SeasonProgressUI", Configuration.BattlePassProgressUIEnabled ? 0 : 1);
    public void ToggleBattleReport() => Save("BattleReportEnabled", Configuration.BattleReportEnabled ? 0 : 1);
    public void ToggleBattleFrames() => Save("BattleFramesEnabled", Configuration.BattleFramesEnabled ? 0 : 1);

    public void ToggleCrewHeadgear()
    {
        Save("CrewHeadgearDisabled", Configuration.CrewHeadgearDisabled ? 0 : 1);
        // Crew already on the ship are updated after the setting is saved. Without a main scene or
        // a ship there is nothing to update, and the step is skipped.
        MainSceneController.Instance.OrNull()?.playerShipEntity.OrNull()?.UpdateAllCharacterEntities();
    }

    /// <summary>
    /// Steps to the next display and wraps at the end: with three values, 2 becomes (2 + 1) % 3 =
    /// 0. This needs enum values that run from 0 without gaps.
    /// </summary>
    public void ToggleTaskNotification() =>
        Save("TaskProgressionDisplay", ((int)Configuration.TaskProgressionDisplay + 1)
            % Enum.GetValues<FeatureManager.TaskProgressionDisplay>().Length);

    public void UpdateZoomSensitivity(float factor)
    {
        Preferences.Current.SetFloat("ZoomSensitivity", factor);
        // UpdateButtonStates reads the factor from here, not from Preferences, so without this
        // line the slider would return to its old place.
        Configuration.Instance.zoomSensitivity = factor;
        UpdateButtonStates();
    }

    public override void UpdateButtonStates()
    {
        crewSidebar.Show(!Configuration.CrewSidebarDisabled);
        crewWander.Show(!Configuration.CrewWanderDisabled);
        crewHeadgear.Show(!Configuration.CrewHeadgearDisabled);
        battleAlarm.Show(!Configuration.BattleAlarmDisabled);
        damageText.Show(Configuration.BattleShowingDamageText);
        // The whole row disappears when the feature is off, whatever the player has chosen.
        damageText.Object.Active = FeatureManager.showDamageText;
        // The name of the enum value doubles as the key for its translation.
        taskNotifications.Show($"{Configuration.TaskProgressionDisplay}".Translate());
        seasonProgress.Show(Configuration.BattlePassProgressUIEnabled);
        battleReport.Show(Configuration.BattleReportEnabled);
        battleFrames.Show(Configuration.BattleFramesEnabled);
        zoomPanel.Active = Input.Current.HasPointer;
        zoomSlider.SetSilently(Configuration.Instance.zoomSensitivity);
        // Percent cuts instead of rounding, so 0.596 is shown as 59%.
        zoomValue.Text = Percent(Configuration.Instance.zoomSensitivity);
        base.UpdateButtonStates();
    }

    /// <summary>Cut to whole percents. The tiny addition makes up for 59 % being kept as a little less.</summary>
    internal static string Percent(float factor) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)(factor * 100 + 0.001f)}%");
}
