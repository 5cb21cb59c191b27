using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>Two players with an office each, on one server.</summary>
public sealed class TwoInAFleetTests : IDisposable
{
    private const int Office = 19001, Engineer = 12;

    /// <summary>The first card in the inventory, and the place for the office.</summary>
    private static readonly Vector2 Shelf = new(380, 70), Free = new(770, 360);

    private readonly HomeGame ada = new(), brann;

    public TwoInAFleetTests()
    {
        On(ada, () => Equip(ada, $"room:{Office}|vorazir:2000"));
        brann = new HomeGame(on: ada);
        On(brann, () => Equip(brann, $"room:{Office}|character:{Engineer}|vorazir:100"));
    }

    private static AllianceManager Fleets => AllianceManager.Instance;
    private static QVUser Me => UserManager.Instance.user;

    public void Dispose()
    {
        brann.Dispose();
        ada.Dispose();
    }

    [Fact]
    public void Members_apply_talk_donate_lend_get_promoted_and_are_kicked()
    {
        var fleet = On(ada, () =>
        {
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, true);
            ada.Settle();
            // Members get their first share of what the fleet's stars bring a day after this date.
            Assert.Equal((AllianceMembership.FleetAdmiral, SharedManager.CurrentTime().Date),
                (Me.AllianceMembership, Me.AllianceJoinDate.Date));
            return Fleets.PlayerQvAlliance!.AllianceId;
        });
        var (member, engineer) = On(brann, () =>
        {
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
            brann.Settle();
            Assert.Equal(AllianceMembership.Candidate, Me.AllianceMembership);
            return (Me.Id, ShipManager.Instance.PlayerShip!.Characters.First(static one =>
                one.CharacterDesignId == Engineer).CharacterId);
        });

        On(ada, () =>
        {
            AllianceMenuPanel.Open(fleet);
            ada.Settle();
            Press(ada, member, static menu => menu.kickButton);
            ada.Game.Frames(200);
            ada.Click("Yes");
        });
        On(brann, () =>
        {
            Assert.Equal((0, AllianceMembership.None), (Me.AllianceId, Me.AllianceMembership));
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
        });
        var badge = On(ada, () =>
        {
            var edited = Fleets.PlayerQvAlliance!;
            edited.AllianceSpriteId = SettingsManager.Instance.settings.AllianceBadgeSpriteIds[1];
            Fleets.UpdateAlliance(edited, Fine);
            ada.Settle();
            Press(ada, member, static menu => menu.approveButton);
            return edited.AllianceSpriteId;
        });
        On(brann, () =>
        {
            Assert.Equal((AllianceMembership.Ensign, badge, badge), (Me.AllianceMembership, Me.AllianceSpriteId,
                ShipManager.Instance.PlayerShip!.AllianceSpriteId));
            MessageManager.Instance.sendAllianceMessage("Who has a rope?", fleet);
            Fleets.DonateVorazirToAlliance(50, Fine);
            brann.Click("Crew");
            brann.Drag(Shelf, Free);
            brann.Click("Yes");
            brann.Settle();
            Assert.Equal((2500, 1), (Me.TotalSupplyDonation, Me.CrewDonated));
            AllianceMenuPanel.Open(fleet);
        });
        On(ada, () =>
        {
            // The list was open all the while.
            ada.Settle();
            var row =
                World.Current.FindAll<AllianceMenuMembersSelection>().First(row => row.ThisMemberUser.Id == member);
            Assert.Equal(("1", "2500"), (row.crewDonatedText.Text, row.suppliesDonatedText.Text));
            // Nobody has more signs than a newcomer at war: even so, the buttons stay in place.
            (row.ThisMemberUser.PendingAllianceMembership, row.ThisMemberUser.EngagementCooldownEndDate) =
                (AllianceMembership.ViceAdmiral, SharedManager.CurrentTime().AddHours(12));
            row.RefreshCellView();
            ada.Game.Frames(5);
            Assert.Single(World.Current.FindAll<AllianceMenuMembersSelection>()
                .Select(static each => MathF.Round(each.inspectButton.Object.LocalPosition.X)).Distinct());
            Assert.Empty(LayoutInspector.Inspect());
            row.ThisMemberUser.PendingAllianceMembership = AllianceMembership.Ensign;
            Press(ada, member, static menu => menu.promoteButton);
            Press(ada, member, static menu => menu.promoteButton);
            ada.Game.Until(() => row.ThisMemberUser.AllianceMembership == AllianceMembership.Major);
            Press(ada, member, static menu => menu.demoteButton);
            Press(ada, member, static menu => menu.profileButton);
            Assert.StartsWith("Lieutenant", World.Current.Find<AllianceMenuMemberProfile>()?.playerNameText.Text);
            MenuPanelController.CloseAllMenuPanels();

            var heard = MessageManager.Instance.GetLatestMessageOfTypes(MessageType.Alliance, ActivityType.None);
            Assert.Equal(("Who has a rope?", member), (heard?.MessageString, heard?.UserId));
            Fleets.GetAlliance(fleet, static (_, now) => Assert.Equal((50, 11), (now!.Credits, now.NumberOfMembers)));
            MenuPanelController.Open<AllianceRequestMenuPanel>();
            ada.Click("Borrow");
            Assert.Contains(ada.Home.playerShipEntity!.AlliedCharacterEntities,
                static guest => guest.Character.CharacterDesignId == Engineer);
            // Nobody else is lent: the good news stays, and nothing red follows.
            ada.Settle();
            Assert.Equal(("Request Successful", 1), (World.Current.Find<AlertPanel>()!.title.Text, Me.CrewReceived));
            Assert.Null(MenuPanelController.GetOpenMenuPanelOfType<AllianceRequestMenuPanel>());

            Fleets.SetMembership(member, nameof(AllianceMembership.None), Fine);
        });
        On(brann, () =>
        {
            Assert.Equal((0, AllianceMembership.None, true),
                (Me.AllianceId, Me.AllianceMembership, Fleets.PlayerQvAlliance == null));
            Assert.Null(MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>());
            // Members who are sent away take their own crew along.
            Assert.Contains(World.Current.Find<InventoryBar>()!.crew.inventoryCharacterList.GetAll<CharacterUIEntity>(),
                one => one.Character.CharacterId == engineer);
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
        });
        On(ada, () =>
        {
            MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Inbox));
            ada.Settle();
            Assert.True(HasApplication());
            Fleets.ApproveMember(member, Fine);
            ada.Game.Until(static () => !HasApplication());

            static bool HasApplication() => World.Current.FindAll<Letter>().Any(static letter => letter.IsRunning
                && letter.messageText.Text.EndsWith(" would like to join the fleet", StringComparison.Ordinal));
        });
        On(brann, () =>
        {
            AllianceMenuPanel.Open(fleet);
            brann.Settle();
            // With the members comes the old news that this player was dismissed. It mustn't close the menu.
            Assert.True(MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>()?.mainPanel.Active);
        });
    }

    [Fact]
    public void An_applicant_accepted_while_withdrawing_is_asked_again_and_sees_the_fleets_progress()
    {
        var fleet = On(ada, () =>
        {
            ada.SkipComparison(); // nobody brings the engineer to the office
            ada.Give($"character:{Engineer}");
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, true);
            ada.Settle();
            Fleets.DonateCharacter(ShipManager.Instance.PlayerShip!.Characters.First(static one =>
                one.CharacterDesignId == Engineer).CharacterId, Fine);
            return Fleets.PlayerQvAlliance!.AllianceId;
        });
        var candidate = On(brann, () =>
        {
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
            brann.Settle();
            AllianceMenuPanel.Open(fleet);
            brann.Settle();
            brann.Click("icon.run");
            Assert.Equal("Do you want to withdraw your application?", Question());
            return Me.Id;
        });
        On(ada, () => Fleets.ApproveMember(candidate, Fine));
        On(brann, () =>
        {
            brann.Click("Yes");
            Assert.Equal(("Are you sure you want to leave your Fleet?", AllianceMembership.Ensign),
                (Question(), Me.AllianceMembership));
            brann.Click("No");
            Assert.Equal(1, TaskManager.GetAllObjectiveTasks().Find(static task =>
                task.TaskDesign is { IsAllianceTask: true, ObjectiveType: ObjectiveType.DonateCrew })?.Progress);

            brann.Click("icon.run");
            // There are seconds to think.
            brann.Game.Frames(200);
            brann.Click("Yes");
            Assert.Null(Fleets.PlayerQvAlliance);
            brann.ComeBackAfter(TimeSpan.Zero);
            Assert.Equal((0, AllianceMembership.None), (Me.AllianceId, Me.AllianceMembership));
        });

        static string Question() => World.Current.Find<OptionPanel>()!.content.Text;
    }

    /// <summary>The player, who has too little left for another one, would otherwise be sent to the bank.</summary>
    [Fact]
    public void A_fleet_founded_without_an_answer_exists_and_is_paid_for_once() => On(ada, () =>
    {
        var before = UserManager.Vorazir;
        MenuPanelController.Open<AllianceCouncilMenuPanel>();
        ada.Settle();
        var office = MenuPanelController.GetOpenMenuPanelOfType<AllianceCouncilMenuPanel>()!;
        ada.Click("Create");
        ada.Click("icon.plus");
        ada.Click(World.Current.FindAll<BadgeItem>()[0].Object);
        ada.Click(office.nameField.Object);
        ada.Type("The Rope Dancers");
        // Back from another look at the badges.
        ada.Click("icon.pencil");
        ada.Hand.Key(Key.Escape);
        ada.Settle();
        Assert.Equal((true, "The Rope Dancers"), (office.createPanel.Active, office.nameField.Text));
        ada.Server.Trouble = static path =>
            path.EndsWith("/CreateAlliance2", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null;
        ada.Click(office.confirmButton.Object);
        ada.Server.Trouble = static _ => null;
        ada.Click("OK");
        ada.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        ada.ArriveAtHome();
        Assert.Equal(("The Rope Dancers", before - AllianceManager.CreationCost),
            (Fleets.PlayerQvAlliance?.AllianceName, UserManager.Vorazir));
    });

    [Fact]
    public void A_change_of_rank_while_editing_keeps_what_was_typed() => On(ada, () =>
    {
        Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0], 0,
            true);
        ada.Settle();
        AllianceMenuPanel.Open(Me.AllianceId);
        ada.Settle();
        var menu = MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>()!;
        menu.OpenEditAlliance();
        (menu.descriptionField.Text, menu.minScoreField.Text) = ("Mind the rope.", "500");
        Hear(AllianceMembership.ViceAdmiral);
        Assert.Equal((true, "Mind the rope.", false, "0"), (menu.editPanel.Active, menu.descriptionField.Text,
            menu.minScoreField.Interactable, menu.minScoreField.Text));
        Hear(AllianceMembership.Major);
        Assert.False(menu.editPanel.Active);

        // The old list stays until the new one is there.
        var answer = new TaskCompletionSource();
        ada.Server.Trouble =
            path => path.EndsWith("/ListUsers2", StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        Tell(AllianceMembership.Commander);
        ada.Game.Until(() => ada.Server.Held == 1);
        Assert.Equal((true, false), (menu.mainPanel.Active, menu.loadingPanel.Active));
        Assert.NotEmpty(World.Current.FindAll<AllianceMenuMembersSelection>());
        answer.SetResult();
        ada.Settle();

        // A tap also counts when the list is rebuilt under the finger.
        ada.Hand.Press(Hand.Middle(World.Current.FindAll<AllianceMenuMembersSelection>()
            .First(static row => row.ThisMemberUser.Id == Me.Id).playerNameText.Object));
        menu.InitializeAllianceMenu();
        ada.Settle();
        ada.Hand.Release();
        Assert.Equal(Me.Id, menu.selectedMember?.Id);

        void Hear(AllianceMembership rank)
        {
            Tell(rank);
            ada.Settle();
        }

        void Tell(AllianceMembership rank) =>
            MessageManager.Instance.AddNewMessage(new QVMessage
            {
                MessageId = 900_000 + (int)rank, MessageType = MessageType.Alliance,
                ActivityType = ActivityType.MembershipChanged, ActivityArgument = rank.ToString(),
                AllianceId = Me.AllianceId, ToUserId = Me.Id,
            }, isPusher: true);
    });

    /// <summary>The news of having left may come when the chat is already empty.</summary>
    [Fact]
    public void The_next_fleet_shows_nothing_of_the_last() => On(ada, () =>
    {
        List<QVAlliance> found = [];
        Fleets.SearchAlliances(all => found = all, "", 0, 2);
        ada.Settle();
        Join(found[0]);
        Fleets.LeaveAlliance(static (_, _, _) => Fleets.ResetCurrentAlliance());
        ada.Settle();
        var tasks = TaskManager.GetAllObjectiveTasks().Count + AchievementManager.GetNumberOfCollectableAchievements();
        Assert.Equal(tasks.ToString(CultureInfo.InvariantCulture), ada.Hud.availableAchievementsIcon.number.Text);
        ada.HearNews();
        MessageManager.Instance.AddNewMessage(new QVMessage
        {
            MessageId = 900_000, MessageType = MessageType.Alliance, AllianceId = found[0].AllianceId,
            MessageString = "Captain has left the fleet"
        }, isPusher: true);
        Join(found[1]);
        Assert.DoesNotContain(MessageManager.Instance.allianceMessageDict.Values,
            line => line.AllianceId != found[1].AllianceId);

        void Join(QVAlliance fleet)
        {
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet.AllianceId);
            ada.Settle();
        }
    });

    [Fact]
    public void Officers_who_edit_at_the_same_time_keep_each_others_changes()
    {
        var fleet = On(ada, () =>
        {
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, false);
            ada.Settle();
            return Fleets.PlayerQvAlliance!.AllianceId;
        });
        var member = On(brann, () =>
        {
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
            return Me.Id;
        });
        On(ada, () => Fleets.SetMembership(member, nameof(AllianceMembership.ViceAdmiral), Fine));
        AllianceMenuPanel Menu() => MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>()!;
        On(brann, () =>
        {
            AllianceMenuPanel.Open(fleet);
            brann.Settle();
            Menu().OpenEditAlliance();
        });
        On(ada, () =>
        {
            AllianceMenuPanel.Open(fleet);
            ada.Settle();
            Menu().OpenEditAlliance();
            ada.Click("Public");
            (Menu().minTrophyField.Text, Menu().minScoreField.Text) = ("30", "500");
            ada.Click("Update");
            var alert = World.Current.Find<AlertPanel>()!;
            Assert.Equal(("Maximum Reached", "Min Stars For Prize: 35"), (alert.title.Text, alert.message.Text));
            Fleets.DonateVorazirToAlliance(50, Fine);
        });
        On(brann, () =>
        {
            Menu().descriptionField.Text = "Mind the gap.";
            brann.Click("Update");
            var own = Fleets.PlayerQvAlliance!;
            Assert.Equal((true, 30, "Mind the gap.", 50),
                (own.RequiresApproval, own.MinTrophyRequired, own.AllianceDescription, own.Credits));
            Fleets.GetAlliance(fleet, static (_, now) => Assert.Equal((true, 30, "Mind the gap."),
                (now!.RequiresApproval, now.MinTrophyRequired, now.AllianceDescription)));
        });
        On(ada, () =>
        {
            ada.Click("OK");
            Press(ada, member, static menu => menu.founderButton);
            ada.Game.Frames(200);
            ada.Click("Yes");
        });
        On(brann, static () => Assert.Equal(AllianceMembership.FleetAdmiral, Me.AllianceMembership));
    }

    [Fact]
    public void An_application_that_arrives_while_an_officer_writes_is_listed_later_and_answered_once()
    {
        var fleet = On(ada, () =>
        {
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, true);
            ada.Settle();
            AllianceMenuPanel.Open(Fleets.PlayerQvAlliance!);
            ada.Settle();
            MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>()!.OpenAnnouncementEditPanel();
            return Fleets.PlayerQvAlliance!.AllianceId;
        });
        var candidate = On(brann, () =>
        {
            Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet);
            return Me.Id;
        });
        On(ada, () =>
        {
            MenuPanelController.GetOpenMenuPanelOfType<AllianceMenuPanel>()!.BackButtonPressed();
            ada.Settle();
            Assert.Contains(World.Current.FindAll<AllianceMenuMembersSelection>(),
                row => row.ThisMemberUser.Id == candidate);
            MenuPanelController.CloseAllMenuPanels();
            MenuPanelController.Open<ChatMenuPanel>(static chat => chat.SetCurrentTab(ChatMenuTab.Alliance));
            ada.Settle();
            Fleets.ApproveMember(candidate, Fine);
            ada.Settle();
            ada.HearNews();
            var chat = World.Current.Find<AllianceChatTab>()!;
            Assert.Single(Answers());
            chat.ReloadChat();
            ada.Settle();
            Assert.Single(Answers());
            chat.chatTextField!.Focus();
            ada.Type("Welcome!");
            ada.Hand.Key(Key.Return);
            ada.Game.Until(() => chat.chatList!.Messages.LastOrDefault()?.MessageString == "Welcome!");

            IEnumerable<string> Answers() =>
                chat.chatList!.scroller.Cells.Select(static line => line.Cell.Get<AllianceChatCell>()!.newsText.Text)
                    .Where(static text => text.EndsWith("has been approved", StringComparison.Ordinal));
        });
    }

    [Fact]
    public void A_player_who_has_to_leave_the_helm_is_told_who_has_taken_it()
    {
        var (fleet, _) = BrannGoesAboard();
        On(ada, () =>
        {
            ada.Ask($"/TestService/Fleet?rank=Commander&allianceId={fleet}");
            GameController.ReloadGame(stationLogin: true);
            ada.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
            ada.ArriveAtHome();
        });
        On(brann, static () => Assert.EndsWith("is at the helm of the starbase. Please try again later.",
            World.Current.Find<DisconnectionPanel>()?.messageText.Text));
    }

    [Fact]
    public void The_second_player_at_the_helm_is_told_who_was_faster_and_goes_home()
    {
        var (fleet, _) = BrannGoesAboard();
        On(ada, () =>
        {
            ada.Ask($"/TestService/Fleet?rank=Major&allianceId={fleet}");
            GameController.ReloadGame(stationLogin: true);
            ada.Game.Until(static () => AlertController.IsAnyAlertOpen);
            Assert.EndsWith("is at the helm of the starbase. Please try again later.",
                World.Current.Find<AlertPanel>()!.message.Text);
            ada.Click("OK");
            ada.ArriveAtHome();
            Assert.False(UserManager.stationLogin);
        });
    }

    [Fact]
    public void A_member_who_is_kicked_while_aboard_is_told_why()
    {
        var (fleet, exile) = BrannGoesAboard();
        On(ada, () =>
        {
            ada.Ask($"/TestService/Fleet?rank=Commander&allianceId={fleet}");
            ada.ComeBackAfter(TimeSpan.Zero);
            Fleets.SetMembership(exile, nameof(AllianceMembership.None), Fine);
        });
        On(brann, () =>
        {
            var panel = World.Current.Find<DisconnectionPanel>()!;
            Assert.EndsWith(" has been kicked", panel.messageText.Text);
            panel.ReconnectClicked();
            brann.Game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
            brann.ArriveAtHome();
            Assert.Equal((exile, 0), (Me.Id, Me.AllianceId));
        });
    }

    /// <summary>The member would wait for half an hour in front of a finished starbase.</summary>
    [Fact]
    public void A_player_looking_at_an_unfinished_starbase_goes_home_when_another_member_finishes_it()
    {
        var (fleet, starbase) = On(ada, () =>
        {
            ada.Give("mineral:40000|gas:40000|vorazir:1000");
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, false);
            ada.Settle();
            Fleets.PurchaseAllianceStation(0, "Knot", CurrencyType.Mineral, Fine);
            Fleets.DonateVorazirToAlliance(500, Fine);
            ada.Settle();
            var ship = 0;
            ShipManager.Instance.InspectShipByUserId(Fleets.PlayerQvAlliance!.AllianceShipUserId, true,
                new(ada.Hud.Object, (found, _, _, _) => ship = found!.ship!.ShipId));
            ada.Settle();
            return (Fleets.PlayerQvAlliance.AllianceId, ship);
        });
        On(brann, () =>
        {
            brann.SkipComparison();
            brann.Ask($"/TestService/Fleet?rank=Major&allianceId={fleet}");
            brann.ComeBackAfter(TimeSpan.Zero);
            AllianceStationMenuPanel.Visit();
            brann.Game.Until(static () => World.Current.Find<StarbasePanel>() is { constructionPanel.Active: true });
        });
        On(ada, () => ShipManager.Instance.RushShipUpgrade(starbase, Fine));
        On(brann, () =>
        {
            brann.Game.Frames(300);
            Assert.Equal("MainScene", Scenes.Current.ActiveName);
        });
    }

    /// <summary>On a slow line, news of what others do arrives before the answer, which is older.</summary>
    [Fact]
    public void An_answer_that_arrives_after_newer_news_doesnt_undo_it()
    {
        var (fleet, admiral) = On(ada, () =>
        {
            Fleets.CreateAlliance(Fine, "The Rope Dancers", SettingsManager.Instance.settings.AllianceBadgeSpriteIds[0],
                0, false);
            ada.Settle();
            return (Me.AllianceId, Me.Id);
        });
        var member = On(brann, static () => Me.Id);

        Cross(brann, "JoinAlliance", () => Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet),
            ada, () => Fleets.DonateVorazirToAlliance(50, Fine));
        On(brann, () => Assert.Equal(50, Fleets.PlayerQvAlliance!.Credits));
        Cross(brann, "DonateVorazir", () => Fleets.DonateVorazirToAlliance(10, Fine),
            ada, () => Fleets.DonateVorazirToAlliance(50, Fine));
        On(brann, () => Assert.Equal(110, Fleets.PlayerQvAlliance!.Credits));

        Cross(brann, "AddFriend2", () => UserManager.Instance.AddFriend(admiral),
            ada, () => UserManager.Instance.AddFriend(member));
        On(brann, () => Assert.Equal(FriendType.Friend, Assert.Single(UserManager.Instance.userFriends).FriendType));

        Cross(brann, "ListUsers2", () => AllianceMenuPanel.Open(fleet),
            ada, () => Fleets.SetMembership(member, nameof(AllianceMembership.Lieutenant), Fine));
        On(brann, () =>
        {
            Assert.Equal(AllianceMembership.Lieutenant, Me.AllianceMembership);
            Assert.Contains(World.Current.FindAll<AllianceMenuMembersSelection>(), row =>
                row.ThisMemberUser is { AllianceMembership: AllianceMembership.Lieutenant } mate && mate.Id == member);
            MenuPanelController.CloseAllMenuPanels();
        });

        Cross(brann, "SpeedUpShipHpFree", () => ShipManager.Instance.RushShipRepair(freeRepair: true, null),
            ada, () => Fleets.SetMembership(member, nameof(AllianceMembership.Major), Fine));
        On(brann, () =>
        {
            Assert.Equal(AllianceMembership.Major, Me.AllianceMembership);
            Fleets.DonateCharacter(ShipManager.Instance.PlayerShip!.Characters.First(static one =>
                one.CharacterDesignId == Engineer).CharacterId, Fine);
        });

        var lent = 0;
        On(ada, () => Fleets.DownloadAllianceDonatedCharacters((_, crew) =>
            lent = crew.First(static one => one.CharacterDesignId == Engineer).CharacterId, fleet, 0, 0));
        Cross(ada, "BorrowCharacter",
            () => Fleets.BorrowCharacter(lent, AllianceRequestMenuPanel.CharacterBorrowComplete),
            brann, () => Fleets.LeaveAlliance(Fine));
        On(ada, () =>
        {
            Assert.DoesNotContain(ShipManager.Instance.PlayerShip!.QVMainCharacters,
                static one => one.IsBorrowedCrew);
            Assert.Empty(ada.Home.playerShipEntity!.AlliedCharacterEntities);
        });

        On(brann, () => Fleets.JoinAlliance(static (_, failure) => Assert.Equal("", failure), fleet));
        Cross(brann, "SpeedUpShipHpFree", () => ShipManager.Instance.RushShipRepair(freeRepair: true, null),
            ada, () => Fleets.SetMembership(member, nameof(AllianceMembership.None), Fine));
        On(brann, () => Assert.Equal((0, AllianceMembership.None, true),
            (Me.AllianceId, Me.AllianceMembership, Fleets.PlayerQvAlliance == null)));
    }

    /// <summary>One player acts, then the other. The first hears of the second before getting an answer.</summary>
    private static void Cross(HomeGame first, string call, Action act, HomeGame second, Action then)
    {
        var answer = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        first.Server.Trouble =
            path => path.EndsWith("/" + call, StringComparison.Ordinal) ? new Trouble(Until: answer.Task) : null;
        using (first.Turn())
        {
            act();
            first.Game.Until(() => first.Server.Held == 1);
        }
        first.Server.Trouble = static _ => null;
        On(second, then);
        using var turn = first.Turn();
        first.HearAll();
        answer.SetResult();
        first.Settle();
    }

    /// <summary>Presses a button in the menu below a member of the list, opening the menu first.</summary>
    private static void Press(HomeGame game, int member, Func<MateMenu, Button> button)
    {
        if (World.Current.Find<MateMenu>() == null)
            game.Click(Hand.Middle(World.Current.FindAll<AllianceMenuMembersSelection>()
                .First(row => row.ThisMemberUser.Id == member).playerNameText.Object));
        game.Click(Hand.Middle(button(World.Current.Find<MateMenu>()!).Object));
    }

    /// <summary>A major at the helm of the fleet's starbase, who may end up logged out.</summary>
    private (int Fleet, int Self) BrannGoesAboard() => On(brann, () =>
    {
        brann.SkipComparison();
        brann.Ask("/TestService/Fleet?rank=Major");
        brann.ComeBackAfter(TimeSpan.Zero);
        var self = Me.Id;
        brann.GoAboard();
        return (Me.AllianceId, self);
    });

    private static void Fine(QVServerMessage? failure) => Assert.Null(failure?.Message);
    private static void Fine(string message, bool success, ErrorCode code) => Assert.True(success, message);

    /// <summary>Gives what a fleet asks for, and puts the office into the free place beside the lift.</summary>
    private static void Equip(HomeGame game, string rewards)
    {
        game.Give(rewards);
        game.Click("Rooms");
        game.Drag(Shelf, Free);
        Assert.NotNull(game.Room(RoomType.Council));
    }

    private static void On(HomeGame game, Action act) => On(game, () =>
    {
        act();
        return true;
    });

    /// <summary>What a player does once the news has arrived.</summary>
    private static T On<T>(HomeGame game, Func<T> act)
    {
        using var turn = game.Turn();
        game.HearNews();
        var result = act();
        game.Settle();
        return result;
    }
}
