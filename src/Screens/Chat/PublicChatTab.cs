/*
 * Runs the chat tab that switches between the global channel and a language channel.
 * currentChatChannel picks the store and the key used for reading and sending, so OnCreated and
 * ChannelSelected set it before anything is drawn. ReloadChat and ForceReload rebuild the list
 * from the store, while NewMessage adds a single line when the delegate reports one. Changing the
 * language empties the public store, downloads the new channel's messages and then redraws.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What all players read: in the player's language, or in all at once.</summary>
public sealed class PublicChatTab : ChatTab, IPopup
{
    private const int MaxCount = 40;

    public ChatCellControlPanel chatCellControlPanel = null!;
    public Label chatChannelsSelectionText = null!;
    public SceneObject chatChannelsArrow = null!;
    public SceneObject chatChannelsDropdownList = null!;
    public Button globalButton = null!, languageButton = null!;
    public Label languageText = null!;

    public PublicChatChannel currentChatChannel { get; private set; }

    private OrderedDictionary<int, QVMessage> Store =>
        Messages.StoreOf(currentChatChannel == PublicChatChannel.Global ? MessageType.Global : MessageType.Public);

    private string ChannelKey => currentChatChannel == PublicChatChannel.Global
        ? Configuration.GlobalChatChannel
        : Configuration.PublicChatChannelName;

    /// <summary>The language of the channel: one chosen for the chat alone, or the player's own.</summary>
    private static string LanguageKey => Configuration.PublicChatChannelName[ChannelNames.OfLanguage.Length..];

    protected override object? Conversation => ChannelKey;

    /// <summary>
    /// Newest gets the limit before the filter runs, so blocked or empty messages use up places: if
    /// 3 of the 40 newest are blocked, 37 lines show.
    /// </summary>
    private IEnumerable<QVMessage> Lines => Newest(Store.Values, MaxCount).Where(static message =>
        message.MessageString.Length > 0 && !UserManager.Instance.IsBlocked(message));

    /// <summary>The list of channels is open.</summary>
    bool IPopup.IsOpen => IsRunning && chatChannelsDropdownList.Active;

    void IPopup.Close() => ShowChannels(isOpen: false);

    /// <summary>
    /// Refresh keeps the place of a player who is reading further up. Fill, in ReloadChat, resets
    /// the count of new messages instead, which suits a change of channel.
    /// </summary>
    public override void ForceReload() => chatList!.Refresh(Lines);

    public void ReloadChat() => chatList!.Fill(Lines);

    public void ChannelListDropdownClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowChannels(isOpen: !chatChannelsDropdownList.Active);
    }

    public void ChannelSelected(PublicChatChannel channel)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Store and ChannelKey follow this field, so it changes before the buttons and the list
        // are redrawn.
        currentChatChannel = channel;
        Preferences.Current.SetInt(Configuration.GlobalChatKey, channel == PublicChatChannel.Global ? 1 : 0);
        Preferences.Current.Save();
        ShowChannels(isOpen: false);
        UpdateChannelUI();
        ReloadChat();
    }

    public void OpenChannelSettings()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowChannels(isOpen: false);
        LanguagePanel.Ask(this, ChangeChannelLocalLanguage, "OptionsMenuLanguagePanelChatChannelVariant");
    }

    public void SendChatMessage()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Sending needs a verified account, except with a station login. The lambda reads
        // ChannelKey when it is run, so the text goes to the channel current at that moment.
        if (!Player.IsVerifiedAccount && !UserManager.stationLogin) SharedManager.AskForVerifiedAccount();
        else Say((text, done) => Messages.sendMessageToPublicChannel(text, ChannelKey, done));
    }

    public override void DisableTab()
    {
        chatCellControlPanel.HideControlPanel();
        ShowChannels(isOpen: false);
    }

    protected override void OnEnterKeyPress() => SendChatMessage();

    protected override void OnCreated()
    {
        base.OnCreated();
        currentChatChannel = Configuration.LastPublicChatChannel ? PublicChatChannel.Global : PublicChatChannel.Default;
        chatCellControlPanel.chatTab = this;
        chatList!.scroller.Scrolled.Add(this, _ => chatCellControlPanel.HideControlPanel());
        chatList.Tapped.Add(this, tap =>
        {
            if (tap.Message.UserId == Player.Id) chatCellControlPanel.HideControlPanel();
            else chatCellControlPanel.CellClickedWithMessageID(tap.Message, tap.Cell);
        });
        UpdateChannelUI();
    }

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news => NewMessage(news.Message));
        UserManager.Instance.Refreshed.Add(this, ShowHint);
        ShowHint();
        ReloadChat();
    }

    protected override void OnDisabled()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    /// <summary>Players who must register first are told so before they type in vain.</summary>
    private void ShowHint()
    {
        // Narrower than the test in SendChatMessage: a player who has registered but isn't
        // verified sees no hint, yet is still asked to verify on sending.
        var mustRegister = !Player.IsVerifiedAccount && !Player.HasUserRegisterAccount && !UserManager.stationLogin;
        if (chatTextField!.Placeholder.OrNull() is not { } hint) return;
        hint.Text = mustRegister ? "Please register your account to unlock all features.".Translate() : "";
        hint.MinSize = 6;
    }

    /// <summary>
    /// The message must already be in the store of the channel being read. One for the other
    /// channel fails the ContainsKey test and is left for ReloadChat to draw after a switch.
    /// </summary>
    private void NewMessage(QVMessage message)
    {
        if (message.MessageString.Length == 0 || UserManager.Instance.IsBlocked(message)
            || !Store.ContainsKey(message.MessageId)
            || message.MessageType is not (MessageType.Public or MessageType.Global)) return;
        chatList!.Add(message);
        // When the 41st line is in the list, the top one is removed from the store and the list is
        // rebuilt from there. Outside the classic chat the list may grow past MaxCount until the
        // next reload.
        if (!FeatureManager.useClassicChatUI || chatList.modelData.Count <= MaxCount) return;
        // The classic chat keeps only as many lines as it shows.
        MessageManager.RemoveMessage(Store, chatList.Messages.First().MessageId);
        ForceReload();
    }

    private void ShowChannels(bool isOpen)
    {
        chatChannelsDropdownList.Active = isOpen;
        chatChannelsArrow.LocalScale = chatChannelsArrow.LocalScale with { Y = isOpen ? -1 : 1 };
    }

    /// <summary>The channel being read can't be chosen.</summary>
    private void UpdateChannelUI()
    {
        var isGlobal = currentChatChannel == PublicChatChannel.Global;
        globalButton.Interactable = !isGlobal;
        languageButton.Interactable = isGlobal;
        languageText.Text = LocalizationManager.Instance.GetLocalizedLanguageName(LanguageKey);
        chatChannelsSelectionText.Text = isGlobal ? "Global".Translate() : languageText.Text;
    }

    /// <summary>Leaves the channel of the former language before it joins the new one's.</summary>
    private void ChangeChannelLocalLanguage(string selectedLanguage)
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        // Comes before the preference is changed, because the public channel's name depends on the
        // chat language.
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Public);
        Preferences.Current.SetString(Configuration.ChatLanguageKey,
            LocalizationManager.ConvertLanguageStringToServerLanguageKey(selectedLanguage));
        Preferences.Current.Save();
        UpdateChannelUI();
        // Lines of the former language would otherwise mix with the new ones. If the download
        // fails, the list has nothing older to fall back on.
        Messages.publicMessageDict.Clear();
        // The result isn't checked: the wait panel closes and the subscription is made after a
        // failure too. The tab may be gone by then, so the redraw alone depends on it. While
        // Global is being read, that redraw shows Global again.
        Messages.ListMessagesInChannelFromServer(Configuration.PublicChatChannelName,
            new QVSDownloadCompletionHandler(Messages.Object, (_, _, _, _) =>
            {
                AlertController.HideWaitPanel();
                PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Public, "message");
                if (this.IsAlive()) ReloadChat();
            }));
    }
}
