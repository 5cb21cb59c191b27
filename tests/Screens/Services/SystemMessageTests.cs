using System.Text.Json;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>What the server pushes to change the game itself.</summary>
public sealed class SystemMessageTests : IDisposable
{
    private const int Me = 4, Other = 5;

    private readonly TestGame game = new();
    private readonly QVUser user = UserManager.Instance.user;

    public SystemMessageTests()
    {
        _ = (SettingsManager.Instance, MessageManager.Instance);
        (user.Id, user.Credits, user.AllianceId, user.AllianceMembership) = (Me, 10, 3, AllianceMembership.Ensign);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Me, "Vice Admiral", AllianceMembership.ViceAdmiral, 3)]
    [InlineData(Me, "None", AllianceMembership.None, 0)]
    [InlineData(Other, "None", AllianceMembership.Ensign, 3)]
    public void A_rank_changes_for_its_owner(int to, string rank, AllianceMembership now, int fleet)
    {
        Push(new { ActivityType = "MembershipChanged", ActivityArgument = rank, ToUserId = to });
        Assert.Equal((now, fleet), (user.AllianceMembership, user.AllianceId));
    }

    [Fact]
    public void A_login_on_another_device_ends_the_game_and_one_on_this_device_doesnt()
    {
        Push(new
        {
            ActivityType = "DeviceLogin", ActivityArgument = UserManager.Instance.deviceKey.Md5Sum(), ToUserId = Me
        });
        Push(new { ActivityType = "DeviceLogin", ActivityArgument = "another", ToUserId = Other });
        Assert.False(AlertController.IsAnyAlertOpen);
        Push(new
        {
            ActivityType = "DeviceLogin", ActivityArgument = "another", ToUserId = Me, Message = "Somebody%0aelse"
        });
        Assert.Equal("Somebody\nelse", World.Current.Find<DisconnectionPanel>()!.messageText.Text);
    }

    [Theory]
    [InlineData("""<User Id="4" Credits="99" />""", 99)]
    [InlineData("""<Changes><User Id="5" Credits="7" /><User Id="4" Credits="98" /></Changes>""", 98)]
    [InlineData("""<User Id=\"4\" Credits=\"97\" />""", 97)]
    [InlineData("""<User Id="5" Credits="99" />""", 10)]
    [InlineData("""<User Id="4" Credits="99">""", 10)]
    [InlineData("""<!DOCTYPE x [<!ENTITY e "9">]><User Id="4" Credits="&e;" />""", 10)]
    public void Only_the_players_own_records_are_updated(string update, int credits)
    {
        Push(new { MessageType = "System", ActivityType = "ModelUpdate", ActivityArgument = update });
        Assert.Equal(credits, user.Credits);
    }

    [Fact]
    public void A_deleted_account_is_announced_and_its_record_is_ignored()
    {
        Push(new
        {
            MessageType = "System", ActivityType = "ModelUpdate",
            ActivityArgument = """<User Id="4" Credits="0" UserType="UserTypeDisabled" />"""
        });
        Assert.True(AlertController.IsOptionalAlertOpen());
        Assert.Equal(10, user.Credits);
    }

    [Theory]
    [InlineData("{")]
    [InlineData("""{"event":"message","data":"no record"}""")]
    [InlineData("""{"event":"message","data":[1]}""")]
    [InlineData("""{"event":"message"}""")]
    public void A_broken_event_is_dropped_and_the_next_one_counts(string broken)
    {
        PusherManager.Instance.HandlePusherChannelEvent(broken);
        Push(new { ActivityType = "MembershipChanged", ActivityArgument = "Major", ToUserId = Me });
        Assert.Equal(AllianceMembership.Major, user.AllianceMembership);
    }

    private static void Push(object message) =>
        PusherManager.Instance.HandlePusherChannelEvent(JsonSerializer.Serialize(
            new { @event = "message", channel = "private-user-4", data = JsonSerializer.Serialize(message) }));
}
