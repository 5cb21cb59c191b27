using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class SettingsTests : IDisposable
{
    private const int General = 0, Game = 1, Performance = 3, Controls = 4;

    private readonly HomeGame home = new();

    private IWindow Window => home.Game.Window;

    public void Dispose() => home.Dispose();

    [Fact]
    public void An_account_is_deleted_once_its_code_has_been_typed()
    {
        var id = UserManager.Instance.user.Id;
        Open(General);
        home.Click("Delete Account");
        home.Type(World.Current.Find<OptionPanel>()!.giantText.Text);
        home.Click("Yes");
        home.Click("OK");
        home.Until(static () => Scenes.Current.ActiveName == "MainScene");
        home.ArriveAtHome();
        Assert.NotEqual(id, UserManager.Instance.user.Id);
        Assert.Contains("errorMessage=", home.Ask($"/ShipService/GetShipByUserId?userId={id}"),
            StringComparison.Ordinal);
    }

    [Fact]
    public void An_unconfirmed_change_to_the_window_is_undone()
    {
        var panel = Open(Performance);
        var before = (Window.Mode, Window.Width, Window.Height);
        home.Click("Windowed");
        home.Click("Apply & Save Changes");
        Assert.Equal((WindowMode.Borderless, 1920, 1080), (Window.Mode, Window.Width, Window.Height));
        home.Game.Frames(16 * 60);
        Assert.Equal(before, (Window.Mode, Window.Width, Window.Height));
        Assert.True(panel.foot.Active);
        Assert.False(Preferences.Current.HasKey(PCConfiguration.WindowModeKey));

        home.Click("Apply & Save Changes");
        home.Click("Save");
        home.Game.Frames(16 * 60);
        Assert.Equal((WindowMode.Borderless, false), (Window.Mode, panel.foot.Active));
        Assert.Equal((int)WindowMode.Borderless, Preferences.Current.GetInt(PCConfiguration.WindowModeKey));
    }

    [Fact]
    public void The_window_can_be_reset_to_how_the_game_started()
    {
        Open(Performance);
        var before = (Window.Mode, Window.Width, Window.Height);
        foreach (var button in (string[])["Windowed", "Apply & Save Changes", "Save"]) home.Click(button);
        World.Current.Find<PerformanceSettingsTab>()!.ToggleGraphicsOptimizer();
        Assert.Equal((before, false),
            ((Window.Mode, Window.Width, Window.Height), Preferences.Current.HasKey(PCConfiguration.WindowModeKey)));
    }

    [Fact]
    public void A_window_comes_back_as_it_was_left()
    {
        var window = (HeadlessWindow)Window;
        window.Resolutions = [new(1280, 720, 60), new(1920, 1080, 60), new(2560, 1440, 60)];
        PCConfiguration.ApplyGraphicSettings();
        Assert.Equal((1920, 1080), (window.Width, window.Height));

        WindowPlace left = new(30, 40, 1333, 777, IsMaximized: false), full = new(0, 0, 2560, 1400, IsMaximized: true);
        Assert.Equal(left, AfterLeaving(left));
        // It shrinks back to its former size.
        Assert.Equal(left with { IsMaximized = true }, AfterLeaving(full));
        // Systems move a minimised window out of the way.
        window.IsMinimized = true;
        Assert.Equal(left with { IsMaximized = true }, AfterLeaving(new(-32000, -32000, 160, 28, IsMaximized: false)));

        // A player who closes it while trying a mode may have seen nothing.
        window.IsMinimized = false;
        window.SetMode(WindowMode.FullScreen);
        PCConfiguration.Keep();
        Assert.Equal((int)WindowMode.Windowed, Preferences.Current.GetInt(PCConfiguration.WindowModeKey));

        // No window has a width of 0, even if that was stored.
        Preferences.Current.SetInt(PCConfiguration.ResolutionWidthKey, 0);
        PCConfiguration.ApplyGraphicSettings();
        Assert.Equal((1920, 1080), (window.Width, window.Height));

        WindowPlace AfterLeaving(WindowPlace place)
        {
            window.Place = place;
            PCConfiguration.Keep();
            window.Place = default;
            PCConfiguration.ApplyGraphicSettings();
            return window.Place;
        }
    }

    [Fact]
    public void Administrators_can_switch_the_map_off()
    {
        home.SkipComparison();
        UserManager.Instance.user.UserType = UserType.Administrator;
        Open(General);
        World.Current.Find<GeneralSettingsTab>()!.ToggleGalaxyMap();
        home.Settle();
        Assert.False(home.Hud.galaxyButton.Active);
    }

    [Fact]
    public void A_window_mode_on_trial_is_undone_when_the_panel_closes()
    {
        var panel = Open(Performance);
        home.Click("Windowed");
        home.Click("Apply & Save Changes");
        AlertController.ShowOptionPanel("Another question", "Its way back is not ours.", static (bool _) => { });
        panel.Object.Destroy();
        home.Settle();
        Assert.Equal(WindowMode.Windowed, Window.Mode);
    }

    [Fact]
    public void Other_settings_leave_a_window_at_the_size_to_which_the_player_has_dragged_it()
    {
        Open(Performance);
        Window.SetMode(WindowMode.Windowed, 1333, 777);
        home.Settle();
        World.Current.Find<PerformanceSettingsTab>()!.ToggleLightingMode();
        home.Click("Apply & Save Changes");
        Assert.Equal((1333, 777), (Window.Width, Window.Height));
    }

    /// <summary>Assigning the key elsewhere would take it from "Quit/Cancel".</summary>
    [Fact]
    public void Escape_always_leaves()
    {
        var panel = Open(Controls);
        QVSKeyBindings.Instance.SaveAction("Quit/Cancel", [], null);
        home.Hand.Key(Key.Escape);
        home.Settle();
        Assert.False(panel.IsAlive());

        MenuPanelController.Open<OptionsMenuPanel>();
        home.Settle();
        var options = World.Current.Find<OptionsMenuPanel>()!;
        options.ShowRegisterMenu();
        foreach (var isOpen in (bool[])[true, false])
        {
            home.Hand.Key(Key.Escape);
            home.Settle();
            Assert.Equal((isOpen, isOpen), (options.IsAlive(), isOpen && options.mainPanel.Active));
        }
    }

    [Fact]
    public void Closing_asks_before_a_change_is_lost()
    {
        var panel = Open(General);
        home.Click("English");
        home.Click("Deutsch");
        Assert.True(panel.foot.Active);
        home.Hand.Key(Key.Escape);
        home.Settle();
        home.Click("No");
        home.Click(new Vector2(3, 3));   // beside the panel
        home.Click("No");
        Assert.True(panel.IsAlive() && panel.foot.Active);
        home.Click("Music");
        home.Click("Yes");
        Assert.Equal((2, false), (panel.currentTab, panel.foot.Active));
        panel.HandleClose();
        home.Settle();
        Assert.False(panel.IsAlive());
        Assert.Equal("en", LocalizationManager.CurrentServerLanguage);
    }

    [Fact]
    public void Three_presses_bring_the_notifications_back()
    {
        Open(Game);
        foreach (var (before, stored) in new[] { ("Always", 1), ("Completion", 2), ("Never", 0) })
        {
            home.Click(before);
            Assert.Equal(stored, Preferences.Current.GetInt("TaskProgressionDisplay"));
        }
    }

    [Fact]
    public void Keys_are_listed_from_the_first_weapon_on()
    {
        var panel = Open(Controls);
        var rows = panel.tabPanels[Controls].GetAll<KeyRow>();
        Assert.Equal(["Weapon 1", "Weapon 2"], rows.Take(2).Select(static row => row.action.Text));
        Assert.Equal(("1", "Click to assign a key"), (rows[0].firstText.Text, rows[0].secondText.Text));
        rows[0].second.Get<KeyboardControlButton>()!.OnKeyCapture!([Key.LeftShift, Key.Alpha2]);
        Assert.Equal("Shift (Left) + 2", rows[0].secondText.Text);
        home.Click("Reset to Default");
        Assert.Equal("Click to assign a key", rows[0].secondText.Text);
    }

    private SettingsMenuPanel Open(int tab)
    {
        MenuPanelController.Open<SettingsMenuPanel>();
        home.Settle();
        var panel = World.Current.Find<SettingsMenuPanel>()!;
        panel.ShowTab(tab, false);
        home.Settle();
        return panel;
    }
}
