using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class DialogTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Hand hand;
    private readonly SceneObject stage;

    public DialogTests()
    {
        hand = new Hand(game);
        stage = StageScene.Make().Object;
        UserManager.Instance.user = new QVUser { Id = 1, Name = "Ada" };
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Key.Return, 1, null)]
    [InlineData(Key.Escape, 1, false)]
    [InlineData(Key.Return, 4, true)]
    [InlineData(Key.Escape, 4, false)]
    public void Consent_can_be_refused_at_once_and_given_after_the_countdown(Key key, int after, bool? answer)
    {
        bool? chosen = null;
        AlertController.ShowConsentDialogPanel(consent => chosen = consent, countdownTime: 3);
        game.Frames(after * 10, 0.1);
        hand.Key(key);
        Assert.Equal(answer, chosen);
        Assert.Equal(answer == null, World.Current.Find<ConsentDialogPanel>()?.IsOpen() == true);
        Assert.Equal(answer == true ? 1 : 0, Preferences.Current.GetInt("ConsentAllowed"));
        Assert.Equal(answer == null ? 0 : 1, Preferences.Current.GetInt("ConsentAcquired"));
    }

    [Fact]
    public void The_code_dialog_starts_empty_each_time()
    {
        var (sent, closed) = (new List<string>(), new List<bool>());
        FeatureLockedPanel Open()
        {
            AlertController.ShowFeatureLockedPanel("", "", "Resend", null, true, (code, done) =>
            {
                sent.Add(code);
                done(null);
            }, closed.Add);
            return World.Current.Find<FeatureLockedPanel>()!;
        }

        var panel = Open();
        hand.Key(Key.Alpha1);
        hand.Key(Key.Keypad2);
        panel.ExternalClicked();
        Open();
        game.Frames(2, 0.5);
        foreach (var key in (Key[])[Key.Alpha3, Key.Alpha4, Key.Alpha5, Key.Backspace, Key.KeypadEnter]) hand.Key(key);
        Assert.Equal(["34"], sent);
        Assert.Equal([true, false], closed);
    }

    /// <summary>
    /// With an address that was confirmed before, the code is for
    /// something else: nothing may answer in the player's place.
    /// </summary>
    [Theory]
    [InlineData(1, EmailVerificationStatus.IsEmailVerified, false, true)]
    [InlineData(2, EmailVerificationStatus.IsEmailVerified, false, false)]
    [InlineData(1, EmailVerificationStatus.IsEmailValid, false, false)]
    [InlineData(1, EmailVerificationStatus.IsEmailVerified, true, false)]
    public void An_address_confirmed_elsewhere_closes_the_code_dialog(int userId, EmailVerificationStatus status,
        bool wasVerified, bool closes)
    {
        bool? forced = null;
        if (wasVerified) UserManager.Instance.user.EmailStatus = status;
        _ = SettingsManager.Instance;
        AlertController.ShowFeatureLockedPanel("", "", "", null, verificationCompleteAction: force => forced = force);
        SettingsManager.ParseMessageXML(
            $"<Changes>{new QVUser { Id = userId, EmailStatus = status }.Serialize()}</Changes>");
        Assert.Equal(closes ? false : null, forced);
    }

    [Theory]
    [InlineData(60, "60m")]
    [InlineData(61, "1h")]
    [InlineData(1440, "24h")]
    [InlineData(1441, "1d")]
    [InlineData(-1, "None")]
    public void The_profile_shows_how_long_a_subscription_lasts(int minutes, string expected)
    {
        UserManager.Instance.user.VipExpiryDate =
            SharedManager.CurrentTime().AddMinutes(minutes).AddSeconds(30 * Math.Sign(minutes));
        Assert.EndsWith(expected, Profile(UserManager.Instance.user).subscriptionText.Text);
    }

    [Theory]
    [InlineData(AllianceMembership.Candidate, "Brann", false)]
    [InlineData(AllianceMembership.ViceAdmiral, "Vice Admiral Brann", true)]
    public void The_profile_shows_the_fleet_only_for_its_members(AllianceMembership membership, string name,
        bool hasFleet)
    {
        var panel = Profile(new QVUser
        {
            Id = 2, Name = "Brann", AllianceId = 3, AllianceName = "Night Watch", AllianceMembership = membership
        });
        Assert.Equal((name, hasFleet), (panel.playerNameText.Text, panel.fleetPanel.Active));
        Assert.Equal(("", false), (panel.playerRankText.Text, panel.subscriptionText.Object.ActiveInScene));
    }

    [Fact]
    public void The_profile_shows_each_number_beside_its_name()
    {
        var panel = Profile(new QVUser
        {
            Id = 2, Name = "Brann", HighestTrophy = 11, CrewDonated = 12, CrewReceived = 13, TotalSupplyDonation = 14,
            ChampionshipScore = 15, AllianceScore = 16, PVPAttackWins = 17, PVPAttackLosses = 18, PVPAttackDraws = 19,
            PVPDefenceWins = 20, PVPDefenceLosses = 21, PVPDefenceDraws = 22
        });
        var texts = panel.Object.GetAll<Label>().Select(static label => label.Text).ToList();
        foreach (var (name, number) in new[]
        {
            ("Highest Trophy", 11), ("Total Crews Donated", 12), ("Total Crews Borrowed", 13),
            ("Fleet Contribution Score", 14), ("Championship Score", 15), ("Tournament Score", 16),
            ("PvP Attacks Won", 17), ("PvP Attacks Lost", 18), ("PvP Attacks Drawn", 19), ("PvP Defenses Won", 20),
            ("PvP Defenses Lost", 21), ("PvP Defenses Drawn", 22)
        })
            Assert.Equal($"{number}", texts[texts.IndexOf(name) + 1]);
    }

    private UserProfileMenuPanel Profile(QVUser user)
    {
        UserManager.lastPlayerRankUpdateTime = SharedManager.CurrentTime();
        var panel = MenuPanelController.CreateMenuPanel("UserProfileMenuPanel", stage)!.Get<UserProfileMenuPanel>()!;
        panel.viewedUser = user;
        panel.ShowMenu();
        return panel;
    }
}
