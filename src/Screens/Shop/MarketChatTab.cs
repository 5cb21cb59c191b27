/*
 * Runs the market's list and decides what it shows. RefreshMarket picks one of three views: the
 * search for an item by name, a query to the server if a filter is set, or the messages the game
 * already holds. News comes in through NewMessage, which updates an offer on show or adds one that
 * passes the filters. Refreshes and typed searches raise itemSearchId, and an answer that was
 * asked for under an older number is dropped.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What players offer each other. Without a filter it shows what the game has heard of; each filter asks the server.
/// </summary>
public sealed partial class MarketChatTab : ChatTab
{
    /// <summary>The research that opens the market.</summary>
    internal const int GateResearch = 80;

    /// <summary>
    /// The first limits the offers taken from known messages and kept as news arrives, the second
    /// the items asked for in a search by name.
    /// </summary>
    private const int MaxCount = 40, MaxFound = 10;

    public SceneObject marketPanel = null!;
    public EmptyList notice = null!;
    public ListView itemSearchList = null!;
    public InputField searchField = null!;

    /// <summary>
    /// isLoading holds from the start of a query until its handler answers or the view is
    /// refreshed. Meanwhile NewMessage adds no offers, as the answer fills the list anew.
    /// </summary>
    private bool isInItemSearchMode, isLoading;

    /// <summary>Counts all requests to the server, so that a late answer can be recognised.</summary>
    private int itemSearchId;

    private bool isInQueryMode =>
        currentFilterSubType != ItemSubType.None || currentFilterCategory != MarketFilterItemCategory.All
        || currentFilterType != AllTypes || currentFilterRarity != Rarity.None
        || isMyListingView || currentFilterCurrencyType != CurrencyType.Unknown || currentFilterItemDesignId != 0;

    /// <summary>Refreshes the current view.</summary>
    public void RefreshMarket()
    {
        // The panel is inactive until the research is done, and then nothing may be loaded or
        // replace the notice about it.
        if (!marketPanel.Active) return;
        // Answers to older searches no longer count.
        itemSearchId++;
        // The handler of an overtaken query returns before it clears this, so it has to be cleared
        // here. Otherwise new offers would stay shut out of the unfiltered list.
        isLoading = false;
        chatList!.Object.Active = !isInItemSearchMode;
        itemSearchList.Object.Active = isInItemSearchMode;
        if (isInItemSearchMode && searchField.Text.Length == 0)
        {
            itemSearchList.Show<ItemDesign>([], SelectDesign);
            ToggleNoticeMessage("Search for items below");
        }
        else if (isInItemSearchMode) FilterTextFieldValueChanged(searchField.Text);
        else if (isInQueryMode) Query();
        else
        {
            // The newest 40 listed offers, with the newest last. Show takes out those of blocked
            // users afterwards, so fewer may remain.
            Show(Messages.marketMessageDict.Values.OrderBy(static message => message.MessageId)
                .Where(static message => message.ActivityType == ActivityType.MarketListed).TakeLast(MaxCount));
            notice.Tell(!Messages.IsLoading(ChatChannel.Market), Messages.FailureOf(ChatChannel.Market),
                "No Messages".Translate());
        }
    }

    public override void ForceReload() => RefreshMarket();

    public override void DisableTab() => dropdownMenu.HideControlPanel();

    public override void ClearAllInputFields() => searchField.Text = "";

    /// <summary>Finds items by their name; the one that is chosen becomes a filter.</summary>
    public void FilterTextFieldValueChanged(string queryString)
    {
        if (!isInItemSearchMode) return;
        // Each change of the text makes earlier answers stale: a late result for "sh" is ignored
        // once "shi" has been typed.
        itemSearchId++;
        ItemManager.SearchForItemDesignByName(queryString, MaxFound, itemSearchId, (found, search) =>
        {
            // The tab may have been destroyed, or the search closed, before the answer came.
            if (!this.IsAlive() || search != itemSearchId || !isInItemSearchMode) return;
            itemSearchList.Show(found, SelectDesign);
            ToggleNoticeMessage(found.Count > 0 ? "" : "No results");
        });
    }

    protected override void OnEnabled()
    {
        // Added even if the market is still closed, since NewMessage checks the panel itself.
        // OnDisabled removes it again.
        MessageManager.newMessageDelegate.Add(this, news => NewMessage(news.Message));
        // Completed research of this type opens the panel, whichever it is; GateResearch only
        // supplies the name for the notice.
        marketPanel.Active =
            ResearchManager.GetHighestCompletedResearchOfType(ResearchDesignType.TradeCapacity) != null;
        if (!marketPanel.Active)
        {
            notice.Say("You need to research {0} in the Laboratory before you can access the Market.".Filled(
                $"<color=lime>{ResearchManager.GetResearchDesignById(GateResearch)?.ResearchName}</color>"));
            return;
        }
        UpdateButtonStates();
        RefreshMarket();
    }

    protected override void OnDisabled() => MessageManager.newMessageDelegate.RemoveFor(this);

    private void NewMessage(QVMessage message)
    {
        if (message.MessageType != MessageType.Market || !marketPanel.Active) return;
        // Offers that a filter has found aren't kept with the other messages. Here they learn that they have been sold
        // or have expired.
        if (chatList!.Messages.FirstOrDefault(shown => shown.SaleId == message.SaleId) is { } known)
        {
            // News may be the very object on show, which then needs only a redraw. Otherwise the
            // shown object is updated and not replaced, so a purchase that holds on to it sees the
            // change too.
            if (known != message) known.MapFrom(message);
            chatList.Redraw();
        }
        else if (message.ActivityType == ActivityType.MarketListed && !isInItemSearchMode && !isLoading
            && Passes(message) && !UserManager.Instance.IsUserBlocked(message.UserId))
        {
            ToggleNoticeMessage("");
            // A list of 40 keeps its last 39 offers and gains the new one, so the oldest drops
            // out.
            if (chatList.modelData.Count < MaxCount) chatList.Add(message);
            else chatList.Fill(chatList.Messages.TakeLast(MaxCount - 1).Append(message));
        }
    }

    /// <summary>Asks the server. An answer that a newer question has overtaken is dropped.</summary>
    private void Query()
    {
        // RefreshMarket has just raised the number, so this one belongs to this query alone. Both
        // callbacks compare it with the latest.
        var question = itemSearchId;
        isLoading = true;
        // Emptying the list also turns the notice on, which then shows that the query is running.
        Show([]);
        notice.Wait();
        var handler = new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
        {
            if (question != itemSearchId) return;
            isLoading = false;
            if (!success) notice.Fail(message);
        });
        void Take(List<QVMessage> offers)
        {
            if (!this.IsAlive() || question != itemSearchId) return;
            // The words are set first, and Show then hides the notice if any offer is left. They
            // also appear when the only offers found come from blocked users.
            notice.Say("No market items for that query".Translate());
            Show(offers.OrderBy(static offer => offer.MessageId));
        }
        // The wider filters send category and type, the flat list sends the sub type. The other
        // filters and both callbacks are the same.
        if (FeatureManager.useAdvancedMarketFilters)
            Messages.ListActiveMarketplaceMessagesFromServerByCategory(currentFilterCategory, currentFilterType,
                currentFilterRarity, currentFilterCurrencyType, currentFilterItemDesignId, isMyListingView, handler,
                Take);
        else Messages.ListActiveMarketplaceMessagesFromServerBySubType(currentFilterSubType, currentFilterRarity,
            currentFilterCurrencyType, currentFilterItemDesignId, isMyListingView, handler, Take);
    }

    private void Show(IEnumerable<QVMessage> offers)
    {
        chatList!.Fill(offers.Where(static offer => !UserManager.Instance.IsUserBlocked(offer.UserId)));
        // Counted after blocked users are taken out, so a list that they alone would fill counts
        // as empty.
        notice.Object.Active = chatList.modelData.Count == 0;
    }

    private void ToggleNoticeMessage(string text)
    {
        // An empty text hides the notice, which is how callers clear it.
        notice.Object.Active = text.Length > 0;
        notice.Say(text.Translate());
    }
}
