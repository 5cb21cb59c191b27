using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Links devices to players, protects the link and ends it.</summary>
internal static class AccountActions
{
    private const int MaxEmailLength = 254, DevicesPerDay = 20, TriesPerDay = 20;

    [Action("/UserService/GenerateKey", Open = true)]
    public static Reply GenerateKey(Ask ask) => new Reply().With("key", Guid.NewGuid().ToString());

    [Action("/UserService/SetAuthenticationType")]
    public static Reply SetAuthenticationType(Ask ask)
    {
        var type = ask.Enum<AuthenticationType>("authenticationType");
        if (type is not (AuthenticationType.Basic or AuthenticationType.JWT))
            throw new Refusal("This protection isn't available.");
        if (type == AuthenticationType.JWT && Players.Account(ask, ask.PlayerId).Password.Length == 0)
            throw new Refusal("Please register your account first.");
        if (!Players.Trusts(ask, ask.PlayerId, ask.Text("refreshToken", "")))
            throw new Refusal("Please log in with your password first.", ErrorCode.AuthenticationJWTFailed);
        ask.Player.AuthenticationType = type;
        ask.Player.UpdateDate = ask.Now;
        ask.Save(ask.Player);
        // This call comes from the player's own ship, so another device is aboard the starbase: perhaps a thief's.
        if (type == AuthenticationType.JWT)
            Starbases.GoAshore(ask, ask.Player, LoginActions.Elsewhere(ask, deviceKey: "", ask.Player));
        return new Reply { ask.Player };
    }

    /// <summary>
    /// The device forgets its player and starts with a new one.
    /// The old one is found again by e-mail address and password.
    /// </summary>
    [Action("/UserService/NewAccount")]
    public static Reply NewAccount(Ask ask)
    {
        var key = Players.DeviceKey(ask);
        if (ask.World.Holder(Keys.Device, Secret.Hash(key)) != ask.PlayerId)
            throw new Refusal("This device belongs to another player.");
        ask.Limit("NewAccount", perDay: 10);
        ask.World.ReleaseAll(ask.PlayerId, Keys.Token);
        Players.Make(ask, key);
        return [];
    }

    [Action("/UserService/UserEmailPasswordAuthorize4", Open = true)]
    public static Reply EmailAuthorize(Ask ask)
    {
        var (key, email) = (Players.DeviceKey(ask), ask.Text("email"));
        ask.Check(key, email, ask.Time, ask.Text("accessToken", ""), Configuration.ChecksumKey);
        var player = ask.World.Holder(Keys.Email, email.Trim().ToLowerInvariant());
        Players.CheckOrRenewPassword(ask, player, ask.Text("password"));
        var device = Secret.Hash(key);
        var former = ask.World.Holder(Keys.Device, device);
        if (former != player)
        {
            ask.Of(player).Limit("NewDevice", DevicesPerDay);
            Players.DeleteUnbegun(ask, former);
        }
        ask.World.Hold(player, Keys.Device, device);
        return new Reply().With("refreshToken", Players.RenewRefreshToken(ask, player));
    }

    [Action("/UserService/UserKeyPasswordAuthorize", Open = true)]
    public static Reply KeyAuthorize(Ask ask)
    {
        var player = ask.World.Holder(Keys.Device, Secret.Hash(Players.DeviceKey(ask)));
        Players.CheckOrRenewPassword(ask, player, ask.Text("password"));
        return new Reply().With("refreshToken", Players.RenewRefreshToken(ask, player));
    }

    [Action("/UserService/RegisterUser4")]
    public static Reply Register(Ask ask)
    {
        var (email, password) = (ask.Text("Email").Trim(), ask.Text("Password"));
        if (email.Length > MaxEmailLength || !SesEmailHelper.IsValidEmail(email))
            throw new Refusal("This isn't an e-mail address.");
        var account = Players.Account(ask, ask.PlayerId);
        if (account.Password.Length > 0)
        {
            if (Holder() != ask.PlayerId) throw new Refusal("This account is already registered.");
            // A game that lost the answer asks again. It must hear that the account is registered.
            Players.CheckPassword(ask, ask.PlayerId, password);
            return ConfirmRegistration(ask);
        }
        account.Password = Players.HashPassword(ask, password);
        // A refusal reveals that somebody has the address. It counts, too, or anybody could ask about thousands.
        ask.Limit("Register", TriesPerDay);
        ask.Commit();
        if (Holder() != 0) throw new Refusal("This e-mail address is already in use.");
        if (account.HasLetInOnce) account.PasswordForOnce = "";
        ask.Save(account);
        ask.World.Hold(ask.PlayerId, Keys.Email, email.ToLowerInvariant());
        ask.Player.Email = email;
        // Without mail there is no proof to ask for.
        ask.Player.EmailStatus =
            ask.Options.Mail == null ? EmailVerificationStatus.IsEmailVerified : EmailVerificationStatus.IsEmailValid;
        ask.Player.UpdateDate = ask.Now;
        ask.Player.IsEmailNotificationEnabled = ask.Bool("EmailNotificationEnabled");
        ask.Save(ask.Player);
        return ConfirmRegistration(ask);

        int Holder() => ask.World.Holder(Keys.Email, email.ToLowerInvariant());
    }

    private static Reply ConfirmRegistration(Ask ask)
    {
        // The game reads only a part of the answer, so the player's new values are pushed as well.
        ask.TellChange(ask.PlayerId, ask.Player);
        return new Reply { ask.Player }.With("refreshToken", Players.RenewRefreshToken(ask, ask.PlayerId));
    }

    /// <summary>Sends the code to the address that the player has; without one the reply itself carries it.</summary>
    [Action("/UserService/DeleteAccount")]
    public static Reply DeleteAccount(Ask ask)
    {
        ask.CheckByLogin();
        var code = Players.MakeCode(ask, Players.ForDeletion);
        if (ask.Player.Email.Length == 0) return new Reply().With("code", code);
        return Mail(ask, "Your code to delete your account is {0}.", code);
    }

    [Action("/UserService/ConfirmAccountDeletionCode")]
    public static Reply ConfirmDeletion(Ask ask)
    {
        // A fleet war's battle that was cut off would keep its opponent busy until the war ends.
        Judgement.FinishCutOff(ask);
        Players.CheckCode(ask, Players.ForDeletion, ask.Text("verificationCode"));
        Fleets.Leave(ask, ask.Player, "{0} has left the fleet");
        Players.Delete(ask);
        ask.World.WipeAtEnd();
        ask.World.Note($"{Players.Named(ask.Player)} has deleted the account");
        ask.Forget();
        return [];
    }

    [Action("/UserService/VerifyEmail")]
    public static Reply VerifyEmail(Ask ask)
    {
        ask.CheckByLogin();
        if (ask.Player.Email.Length == 0) throw new Refusal("Please register your account first.");
        return Mail(ask, "Your code to verify your e-mail address is {0}.", Players.MakeCode(ask, Players.ForEmail));
    }

    [Action("/UserService/VerifyEmailVerificationCode")]
    public static Reply VerifyCode(Ask ask)
    {
        Players.CheckCode(ask, Players.ForEmail, ask.Text("emailVerificationCode"));
        ask.Player.EmailStatus = EmailVerificationStatus.IsEmailVerified;
        ask.Player.UpdateDate = ask.Now;
        ask.Save(ask.Player);
        ask.TellChange(ask.PlayerId, ask.Player);
        return [];
    }

    /// <summary>
    /// Refuses every login through a platform: none that could vouch for a player can be reached from here.
    /// </summary>
    [Action("/UserService/UserGooglePlayAuthorize")]
    [Action("/UserService/UserNowGGAuthorize")]
    [Action("/UserService/UserGameCenterAuthorize")]
    [Action("/UserService/UserFacebookAuthorize")]
    public static Reply PlatformAuthorize(Ask ask) =>
        throw new Refusal("This platform isn't available on this server.");

    /// <summary>
    /// Messages reach players only while they are connected, so the device's address for a closed game isn't kept.
    /// </summary>
    [Action("/UserService/AuthorizeFirebaseToken")]
    public static Reply AuthorizeFirebaseToken(Ask ask) => [];

    /// <summary>
    /// Sends a code by e-mail. If the server can't send any, the reply brings it: a push is lost if the connection has
    /// just broken.
    /// </summary>
    private static Reply Mail(Ask ask, string text, string code)
    {
        var letter = string.Format(CultureInfo.InvariantCulture,
            ask.World.Designs.Translated(text, ask.Player.LanguageKey), code);
        if (ask.Options.Mail is not { } send) return new Reply { new Email { Text = letter } };
        send(ask.Player.Email, letter);
        return [];
    }
}
