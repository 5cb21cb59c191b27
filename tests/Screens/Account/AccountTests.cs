using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Screens.Tests;

public sealed class AccountTests : IDisposable
{
    private const string Email = "ada@example.org", Password = "correct horse";

    private readonly string folder =
        Path.Combine(Path.GetTempPath(), "quorvane-accounts-" + Guid.NewGuid().ToString("N"));
    private readonly GameServer server;
    private readonly AccountDevice ada, brann;
    private string mail = "";

    public AccountTests()
    {
        server = GameServer.Start(new ServerOptions
        {
            Data = folder, Tests = true, Log = static _ => { }, Mail = (address, text) => mail = $"{address}: {text}"
        }).GetAwaiter().GetResult();
        (ada, brann) = (new AccountDevice(server.Url), new AccountDevice(server.Url));
        Name(ada, "Ada");
        Name(brann, "Brann");
    }

    private static UserManager Users => UserManager.Instance;

    public void Dispose()
    {
        brann.Dispose();
        ada.Dispose();
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_registered_player_is_found_again_from_another_data_folder()
    {
        var id = ada.On(device =>
        {
            Assert.True(Register(device, Email));
            Assert.Equal(Email, Users.user.Email);
            return Users.user.Id;
        });

        brann.On(device =>
        {
            Assert.NotEqual(id, Users.user.Id);
            Assert.False(Register(device, Email));

            AlertController.ShowLoginPanel();
            var panel = World.Current.Find<LoginPanel>()!;
            panel.loginEmailTextField.Text = "ada at example";
            device.Click(panel.loginConfirmButton);
            Assert.Contains("Invalid", panel.loginEmailErrorText.Text);

            (panel.loginEmailTextField.Text, panel.loginPasswordTextField.input.Text) = (Email, "a guess");
            device.Click(panel.loginConfirmButton);
            Assert.DoesNotContain(DataFolder.Path, device.TakeAlert());
            // The game has a world of its own, as it would on another computer.
            ServerAddress.Start = Task.CompletedTask;
            device.Click(panel.loginConfirmButton);
            Assert.Contains(DataFolder.Path, device.TakeAlert());

            panel.loginPasswordTextField.input.Text = Password;
            device.Click(panel.loginConfirmButton);
            device.Until(() => !panel.Object.Active);
            Assert.Equal("LoadingScene", device.Stage.NextScene);
            Assert.Equal(id, device.LogIn());
        });
    }

    [Fact]
    public void A_protected_account_asks_for_its_password_or_lets_the_player_start_afresh() => ada.On(device =>
    {
        var id = Users.user.Id;
        Assert.NotNull(device.Refusal(done => Users.SetAuthenticationTypeOnServer(AuthenticationType.JWT, done)));
        Assert.True(Register(device, Email));
        Assert.Null(device.Refusal(done => Users.SetAuthenticationTypeOnServer(AuthenticationType.JWT, done)));
        Assert.Equal(AuthenticationType.JWT, Users.user.AuthenticationType);

        DeviceKeyHelper.ClearLoginSessionCredentials();
        Assert.Equal((Email, ErrorCode.AuthenticationJWTFailed),
            device.Ask<(string, ErrorCode)>(done =>
                Users.DownloadUserLogin((message, _, code) => done((message, code)))));

        var panel = MenuPanelController.OpenMenuPanel("JWTLoginPanel", device.Stage.Object)!.Get<JWTLoginMenuPanel>()!;
        panel.loginPasswordTextField.input.Text = "a guess";
        panel.ConfirmLogin();
        device.Until(() => panel.loginButton.Interactable);
        Assert.Contains("Login Failed.", panel.loginPasswordErrorText.Text);
        panel.loginPasswordTextField.input.Text = Password;
        panel.ConfirmLogin();
        device.Until(() => device.Stage.NextScene != null);
        Assert.Equal(id, device.LogIn());

        var key = Users.deviceKey;
        panel.NewAccountPressed();
        device.Until(() => Users.deviceKey != key);
        Assert.Equal(("", 0), (Users.refreshToken, Users.user.Id));
        Assert.NotEqual(id, device.LogIn());
    });

    [Fact]
    public void The_loading_scene_asks_for_the_password_of_a_protected_account() => ada.On(device =>
    {
        var id = Users.user.Id;
        Assert.True(Register(device, Email));
        Assert.Null(device.Refusal(done => Users.SetAuthenticationTypeOnServer(AuthenticationType.JWT, done)));
        DeviceKeyHelper.ClearLoginSessionCredentials();
        Users.user = new QVUser();

        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
        device.Until(() => World.Current.Find<JWTLoginMenuPanel>() != null);
        var panel = World.Current.Find<JWTLoginMenuPanel>()!;
        Assert.Contains(Email, panel.loginEmailText.Text);
        panel.loginPasswordTextField.input.Text = Password;
        device.Click(panel.loginPasswordTextField.input);
        // What is typed doesn't hold up the keys that follow.
        device.Press(Key.End, Key.Return);
        device.Until(() => Users.user.Id == id);
    });

    [Fact]
    public void An_address_is_confirmed_with_the_mailed_code() => ada.On(device =>
    {
        Assert.NotNull(device.Refusal(Users.VerifyEmail));
        Assert.True(Register(device, Email));
        Assert.Null(device.Refusal(Users.VerifyEmail));
        Assert.StartsWith(Email, mail, StringComparison.Ordinal);
        var code = mail.TrimEnd('.')[^5..];

        AlertController.ShowEmailCodeVerificationPanel("Verify", "", "Resend", null);
        var panel = World.Current.Find<FeatureLockedPanel>()!;
        foreach (var digit in code) panel.NumpadClicked((digit - '0' + 1) % 10);
        panel.SubmitVerificationCodeClicked();
        Assert.Contains("wrong", device.TakeAlert());
        for (var i = 0; i < 6; i++) panel.BackspaceClicked();
        foreach (var digit in code + "7") panel.NumpadClicked(digit - '0');
        panel.SubmitVerificationCodeClicked();
        Assert.Contains("successfully verified", device.TakeAlert());
        device.Ask<bool>(done => Users.GetCurrentUser((_, success, _) => done(success)));
        Assert.True(Users.user.IsVerifiedAccount);
    });

    [Fact]
    public void The_options_register_an_account_and_lead_to_it_from_another_device()
    {
        static OptionsMenuPanel Fill(AccountDevice device, bool isLogin, string email, string password)
        {
            var options = MenuPanelController.OpenMenuPanel(nameof(OptionsMenuPanel), device.Stage.Object,
                allowDuplicate: true)!.Get<OptionsMenuPanel>()!;
            if (!isLogin) options.RegisterNewAccountClicked();
            else
            {
                // An unregistered player would lose the current ship for good.
                options.LoginButtonPressed();
                Assert.Contains("not be able to return", device.TakeAlert());
                device.Until(() => options.accountForm.Active);
            }
            (options.emailField.Text, options.passwordField.input.Text) = (email, password);
            options.ConfirmLoginRegister();
            return options;
        }

        var id = ada.On(device =>
        {
            Assert.Contains("Invalid e-mail", Fill(device, false, "nobody", Password).emailErrorText.Text);
            Assert.Matches("Invalid password.* 5 to 200 characters",
                Fill(device, false, Email, "1234").passwordErrorText.Text);
            var options = Fill(device, false, Email, Password);
            Assert.Contains("You are registered!", device.TakeAlert());
            Assert.Equal((true, "New Account"), (options.mainPanel.Active, options.registerText.Text));
            return Users.user.Id;
        });
        brann.On(device =>
        {
            var options = Fill(device, true, Email, "wrong horse");
            device.TakeAlert();
            Assert.Contains("Login Failed", options.emailErrorText.Text);
            options.passwordField.input.Text = Password;
            options.ConfirmLoginRegister();
            device.Until(() => device.Stage.NextScene == "LoadingScene");
            Assert.Equal(id, device.LogIn());
        });
    }

    [Fact]
    public void Friends_are_found_asked_accepted_and_blocked()
    {
        var brannId = brann.On(static _ => Users.user.Id);
        ada.On(device =>
        {
            SearchUsersMenuPanel.FindFriends(device.Stage.Object);
            var search = World.Current.Find<SearchUsersMenuPanel>()!;
            search.userSearchPanelTextField.Text = "a";
            search.SearchUsers();
            device.Until(() => search.nobody.text.Text.Contains("more of the name", StringComparison.Ordinal));
            search.userSearchPanelTextField.Text = "ran";
            search.SearchUsers();
            device.Until(static () => World.Current.Find<SearchUsersResultCell>() != null);
            var found = World.Current.Find<SearchUsersResultCell>()!;
            device.Click(found.actionButton);
            device.Until(() => Users.userFriends.Count == 1);
            Assert.Equal(("Added", false), (found.actionButtonText.Text, found.actionButton.Interactable));
            Assert.Equal((brannId, FriendType.Invited, "Brann"),
                (Users.userFriends[0].FriendUserId, Users.userFriends[0].FriendType, Users.userFriends[0].Name));

            // The server knows better: the change that was shown at once gives way to its list.
            Users.RemoveFriend(brannId);
            Assert.Empty(Users.userFriends);
            Assert.NotEmpty(device.TakeAlert());
            device.Until(static () => Users.userFriends.Count == 1);
            Assert.Equal(FriendType.Invited, Users.userFriends[0].FriendType);
        });
        var adaId = brann.On(device =>
        {
            Assert.True(Friends(device));
            var request = Users.userFriends.Single();
            Assert.Equal(FriendType.Approval, request.FriendType);
            MenuPanelController.OpenMenuPanel("FriendsMenuPanel", device.Stage.Object);
            device.Until(() => World.Current.Find<InviteFriendScrollCellController>() != null);
            // A late answer rebuilds the rows under the finger.
            device.Click(World.Current.Find<InviteFriendScrollCellController>()!.actionButtons[^1],
                () => Assert.True(Friends(device)));
            Assert.Equal((request.FriendUserId, FriendType.Friend),
                (Users.userFriends.Single().FriendUserId, Users.userFriends.Single().FriendType));
            device.Until(static () => !SimpleManager.IsChanging);
            return request.FriendUserId;
        });
        ada.On(device =>
        {
            device.Until(() => Friends(device) && Users.userFriends.Single().FriendType == FriendType.Friend);
            // Found by a search for people to block, which doesn't know that they are friends.
            Users.BlockUser(brannId, 0, "Brann", new QVFriend { Id = -1, FriendUserId = brannId, Name = "Brann" });
            Assert.True(Users.IsUserBlocked(brannId));
            device.Until(() => Users.BlockedFriends.Single().Id > 0 && Friends(device));
            Assert.True(Users.IsUserBlocked(brannId));
        });
        brann.On(device =>
        {
            Assert.True(Friends(device));
            Assert.Empty(Users.userFriends);
            Users.AddFriend(adaId);
            Assert.Contains("can't be friends", device.TakeAlert());
        });
    }

    [Fact]
    public void A_gift_code_works_once() => ada.On(device =>
    {
        string Redeem(string code)
        {
            var panel = MenuPanelController.OpenMenuPanel("CodeRedeemPanel", device.Stage.Object, allowDuplicate: true)!
                .Get<CodeRedeemPanel>()!;
            panel.codeInputField.Text = " ";
            Assert.False(panel.confirmButton.Interactable);
            panel.codeInputField.Text = code;
            device.Until(() => panel.confirmButton.Interactable);
            panel.ConfirmCode();
            return device.TakeAlert();
        }

        Assert.Contains("isn't valid", Redeem("nonsense & more"));
        Assert.Contains("inbox", Redeem("firstlight"));
        Assert.Contains("already", Redeem("FIRSTLIGHT"));
    });

    [Fact]
    public void Profile_changes_stay() => ada.On(device =>
    {
        Assert.True(device.Ask<bool>(done => Users.SetGenderType((_, success, _) => done(success), GenderType.Female)));
        Assert.Equal(GenderType.Female, Users.user.GenderType);
        Assert.Null(device.Refusal(done => Users.SetUserStatusState(UserStatus.MutePublicChat, true, done)));
        Assert.NotNull(device.Refusal(done => Users.SetUserStatusState(UserStatus.BannedFromMarket, true, done)));
        Assert.Equal(UserStatus.MutePublicChat, Users.user.UserStatus);
        Assert.Contains("isn't available", device.Ask<QVServerMessage?>(done => Users.UserNowGGAuthorize("proof",
            (_, failure) => done(failure)))!.Message);
    });

    private static void Name(AccountDevice device, string name) =>
        device.On(_ => Assert.Null(device.Refusal(done => Users.ValidateUser(name, (failure, _, _) => done(failure)))));

    private static bool Register(AccountDevice device, string email) =>
        device.Ask<bool>(done => Users.RegisterAccount(email, Password, true, (_, success, _) => done(success)));

    private static bool Friends(AccountDevice device) => device.Ask<bool>(done =>
        Users.GetFriends(new QVSDownloadCompletionHandler(device.Stage.Object, (_, success, _, _) => done(success))));
}
