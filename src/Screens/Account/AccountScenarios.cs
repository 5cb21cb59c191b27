/*
 * Puts the account's panels on a canvas with made-up data. Open in the base class lays the
 * backdrop, points the API at an address that refuses calls and installs a captain as the current
 * user; it then calls Show, where a subclass adds what its panel needs and opens it. The data goes
 * into shared places such as UserManager.Instance and Designs.Current, from which the panels are
 * fed, so it is mostly set before the panel opens. NoFriendsShown derives from Scenario directly
 * and does without the captain.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The account's panels, as a player with a history sees them.</summary>
public abstract class AccountScenario : Scenario
{
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        // The server doesn't know this captain or the friends, so all calls go to an address that refuses them.
        FeatureManager.ApiUrl = ServerAddress.Current + "/nowhere";
        // Has to come before Show: ProfileShown goes on to change this same captain.
        UserManager.Instance.user = Captain(1, "Ada Brannsen", UserType.Verified);
        Show(canvas);
    }

    protected abstract void Show(SceneObject canvas);

    /// <summary>
    /// Only id, name, type and trophies differ between captains. Trophies fall by 97 per id, so
    /// captain 1 has 1143 and captain 5 has 755, which stays below the fixed HighestTrophy of 1311
    /// for any positive id.
    /// </summary>
    protected static QVUser Captain(int id, string name, UserType type) => new()
    {
        Id = id, Name = name, UserType = type, Trophy = 1240 - id * 97, HighestTrophy = 1311,
        IconSpriteId = Sprite("ProfileDefault"), CreationDate = new DateTime(2025, 2, 14), LanguageKey = "de",
        AllianceId = 1, AllianceName = "Night Watch", AllianceMembership = AllianceMembership.Commander,
        AllianceSpriteId = Sprite("FleetGiftIcon"),
        TotalRewardPoints = 3210, CrewDonated = 18, CrewReceived = 7, TotalSupplyDonation = 128_400,
        ChampionshipScore = 912, AllianceScore = 40,
        PVPAttackWins = 214, PVPAttackLosses = 96, PVPAttackDraws = 3, PVPDefenceWins = 88, PVPDefenceLosses = 120,
        PVPDefenceDraws = 1, UserRanking = 1024,
    };

    /// <summary>
    /// An unknown key gives 0 instead of an exception, so a missing sprite design doesn't keep a
    /// scenario from opening.
    /// </summary>
    protected static int Sprite(string key) => SpriteDesign.ByKey(key)?.SpriteId ?? 0;
}

public sealed class LoginShown : AccountScenario
{
    protected override void Show(SceneObject canvas) => AlertController.ShowLoginPanel();
}

public sealed class PasswordAsked : AccountScenario
{
    protected override void Show(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel("JWTLoginPanel", canvas)!.Get<JWTLoginMenuPanel>()!
            .SetEmailAddress("ada.brannsen@example.org");
}

public sealed class CodeAsked : AccountScenario
{
    protected override void Show(SceneObject canvas)
    {
        AlertController.ShowEmailCodeVerificationPanel("Feature Locked".Translate(),
            "A verification email has been sent to your email address.".Translate(), "Resend".Translate(),
            static () => { });
        // The call above hands back no panel here, so it is looked up in the world and must
        // already be open. The cast gives the collection expression a type, which foreach can't
        // infer.
        foreach (var digit in (int[])[4, 0, 7]) World.Current.Find<FeatureLockedPanel>()!.NumpadClicked(digit);
    }
}

public sealed class FeatureLocked : AccountScenario
{
    protected override void Show(SceneObject canvas) =>
        AlertController.ShowFeatureLockedPanel("Feature Locked".Translate(),
            "Please register your account to unlock all features.".Translate(), "Register".Translate(),
            static () => { }, isCodeVerification: false);
}

public sealed class ConsentAsked : AccountScenario
{
    protected override void Show(SceneObject canvas) => AlertController.ShowConsentDialogPanel(countdownTime: 3);
}

public sealed class ProfileShown : AccountScenario
{
    protected override void Show(SceneObject canvas)
    {
        var leagues = new[]
        {
            new QVLeague { LeagueId = 1, LeagueName = "Corsairs", MaxTrophy = 9999, LogoSpriteId = Sprite("league.2") }
        };
        Designs.Current.Add(static _ => null, () => leagues);
        // Answers for whatever id is asked, so the ShipDesignId set below needs no entry in a real
        // design table.
        Designs.Current.Add(static id =>
            new ShipDesign { ShipDesignId = id, ShipLevel = 5, ShipDesignName = "Heavy Corvette" });
        UserManager.Instance.user.ShipDesignId = 5;
        UserManager.lastPlayerRankUpdateTime = SharedManager.CurrentTime();
        MenuPanelController.OpenMenuPanel("UserProfileMenuPanel", canvas);
    }
}

public sealed class FriendsShown : AccountScenario
{
    protected override void Show(SceneObject canvas)
    {
        (string Name, FriendType Type)[] all =
        [
            ("Brann the Bold", FriendType.Approval), ("Dunya", FriendType.Friend),
            ("Eskil Sørensen", FriendType.Friend), ("xX_Nebula_Hunter_Xx", FriendType.Friend),
            ("Hedda", FriendType.Invited), ("Goro", FriendType.Ignore)
        ];
        // Ids start at 2 because the captain is 1. Trophies fall by 340 per entry, from 2210 to
        // 510 for the sixth; an eighth entry would come out at -170.
        UserManager.Instance.userFriends.AddRange(all.Select(static (friend, i) => new QVFriend
        {
            Id = i + 2, FriendUserId = i + 2, Name = friend.Name, FriendType = friend.Type,
            FriendTrophy = 2210 - i * 340
        }));
        MenuPanelController.OpenMenuPanel("FriendsMenuPanel", canvas);
    }
}

/// <summary>The list of a new player, with what it says while it is empty.</summary>
public sealed class NoFriendsShown : Scenario
{
    /// <summary>
    /// Adds no friends and sets no user, so the panel shows what UserManager already holds.
    /// </summary>
    public override void Open(SceneObject canvas)
    {
        Backdrop.Make(canvas);
        MenuPanelController.OpenMenuPanel("FriendsMenuPanel", canvas);
    }
}

public sealed class NobodyFound : AccountScenario
{
    protected override void Show(SceneObject canvas) =>
        MenuPanelController.OpenMenuPanel("UserSearchMenuPanel", canvas);
}

public sealed class SearchShown : AccountScenario
{
    protected override void Show(SceneObject canvas)
    {
        // Shares id 2 with Dalia in the results below, so one captain found is already invited
        // while the other three are strangers.
        UserManager.Instance.userFriends.Add(
            new QVFriend { Id = 2, FriendUserId = 2, FriendType = FriendType.Invited });
        SearchUsersMenuPanel.FindFriends(canvas);
        var panel = World.Current.Find<SearchUsersMenuPanel>()!;
        panel.userSearchPanelTextField.Text = "da";
        // Results are handed over directly, since the API address refuses calls. Each name
        // contains the "da" typed above if case is ignored, Hedda at its end; keep that so when
        // changing either.
        panel.UpdateSearchResults([
            Captain(2, "Dalia", UserType.Verified), Captain(3, "Old Dan", UserType.Administrator),
            Captain(4, "Hedda", UserType.UserTypeCommunityManager),
            Captain(5, "Commander Dagny Overgaard", UserType.Verified)
        ]);
    }
}

public sealed class RedeemShown : AccountScenario
{
    protected override void Show(SceneObject canvas) => MenuPanelController.OpenMenuPanel("CodeRedeemPanel", canvas);
}
