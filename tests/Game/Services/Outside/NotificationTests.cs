using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class NotificationTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Reminders device = new();

    public NotificationTests() => OutsideServices.Reminders = device;

    public void Dispose() => game.Dispose();

    private static string FilePath => Path.Combine(DataFiles.Folder, "localNotifications.json");

    private static void Send(NotificationType type, int identifier, int hours) =>
        NotificationController.SendNotification("Done", $"{type} {identifier}", Clock.Current.DeviceUtc.AddHours(hours),
            type, identifier);

    [Fact]
    public void Each_thing_has_one_reminder_and_the_next_run_schedules_it_again()
    {
        Send(NotificationType.UpgradeRoom, 7, 1);
        Send(NotificationType.UpgradeRoom, 7, 5);
        Send(NotificationType.UpgradeRoom, 8, 1);
        Send(NotificationType.Training, 7, 9);
        NotificationController.CancelNotification(NotificationType.Training, 7);
        Assert.Equal(["UpgradeRoom 7", "UpgradeRoom 8"], device.Shown.Values.Order());
        Assert.Contains("\"type\": 2", File.ReadAllText(FilePath));

        game.Clock.Pass(2 * 3600);
        NotificationController.InitializeNotifications();
        Assert.Equal(["UpgradeRoom 7"], device.Shown.Values);
        NotificationController.CancelNotification(NotificationType.UpgradeRoom, 7);
        Assert.Empty(device.Shown);
    }

    [Fact]
    public void A_broken_file_is_dropped()
    {
        SafeFile.Write(FilePath, "{ \"1\": { \"type\": \"Nonsense\" } }");
        NotificationController.InitializeNotifications();
        Assert.False(File.Exists(FilePath));
        SafeFile.Write(FilePath,
            $$"""{ "1": { "type": "Travel", "message": "Named", "date": "2100-01-01T00:00:00Z" } }""");
        NotificationController.InitializeNotifications();
        Assert.Equal(["Named"], device.Shown.Values);
    }

    [Theory]
    [InlineData(31, 1), InlineData(20, 1), InlineData(5, 0)]
    public void Full_collectors_are_announced_only_if_filling_them_takes_a_long_time(int minutes, int shown)
    {
        NotificationController.UpdateResourceNotification(TimeSpan.FromHours(2));
        NotificationController.UpdateResourceNotification(TimeSpan.FromMinutes(minutes));
        Assert.Equal(shown, device.Shown.Count);
    }

    [Theory]
    [InlineData(true, ""), InlineData(false, "Travel 0")]
    public void The_windows_title_shows_news_only_while_the_player_looks_elsewhere(bool hasFocus, string notice)
    {
        OutsideServices.Reminders = TitleReminders.Instance;
        Send(NotificationType.Travel, 0, 1);
        Send(NotificationType.Training, 7, 1);
        NotificationController.CancelNotification(NotificationType.Training, 7);
        game.Window.HasFocus = hasFocus;
        game.Frame();
        Assert.Equal("", game.Window.Notice);
        game.Clock.Pass(3601);
        game.Frames(3);
        Assert.Equal(notice, game.Window.Notice);
        foreach (var looksHere in (bool[])[true, false])
        {
            game.Window.HasFocus = looksHere;
            game.Frames(3);
            Assert.Equal("", game.Window.Notice);
        }
    }

    private sealed class Reminders : IReminderService
    {
        private int last = 100;

        public Dictionary<int, string> Shown { get; } = [];

        public void RegisterGroup(string id, string name) { }
        public void RegisterChannel(string id, string name, string description, string group, int importance) { }
        public void Cancel(int id) => Assert.True(Shown.Remove(id));
        public void CancelAll() => Shown.Clear();

        public int Schedule(string channel, AndroidNotificationRecord notification)
        {
            Shown[++last] = notification.message;
            return last;
        }
    }
}
