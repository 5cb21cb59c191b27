using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Finds fleets, to join one, look at it or raid its starbase.</summary>
public sealed class AllianceSearchMenuPanel : MenuPanel
{
    private const int MaxResults = 25;

    public InputField allianceMenuSearchTextField = null!;
    public ListView allianceMenuSearchResultsList = null!;
    public EmptyList nothing = null!;

    /// <summary>Counts the searches: on an unsteady line the answer to an older one can arrive last.</summary>
    private int searches;

    public override void ShowMenu()
    {
        base.ShowMenu();
        Search("");
    }

    public void SearchAlliances()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Search(allianceMenuSearchTextField.Text.Trim());
    }

    public void UpdateSearchResults(List<QVAlliance> fleets)
    {
        var hasActions = fleets.Exists(AllianceMenuSearchResultsSelection.HasAction);
        allianceMenuSearchResultsList.Show(
            fleets.ConvertAll(fleet => new FoundFleet(fleet, AllianceMenuPanel.Join, HasActions: hasActions)),
            static row => AllianceMenuPanel.Open(row.Fleet.AllianceId));
        nothing.Say("No fleet has this name.".Translate());
    }

    private void Search(string name)
    {
        allianceMenuSearchResultsList.Show(new List<FoundFleet>());
        nothing.Wait();
        searches++;
        var search = searches;
        AllianceManager.Instance.SearchAlliances(fleets =>
        {
            if (search == searches) UpdateSearchResults(fleets);
        }, name, skip: 0, MaxResults, failure =>
        {
            if (search == searches) nothing.Fail(failure.Message);
        });
    }
}

/// <param name="Place">In a ranking; 0 for none.</param>
public sealed record FoundFleet(QVAlliance Fleet, Action<QVAlliance> Join, int Place = 0, bool IsYearly = false,
    bool HasActions = false)
{
    public bool IsRanked => Place > 0;
}
