using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What an open tab of the inventory bar shows: cards, and the buttons that choose among them and order them.
/// The player's choices are kept on the device.
/// </summary>
public abstract class InventoryPage(Type choices, string choiceKey, string orderKey) : HomePart
{
    /// <summary>The filter; for crew, what they are sorted by.</summary>
    public int Choice { get; private set; }
    public bool IsDescending { get; private set; }

    /// <summary>Where the filters drop down.</summary>
    public abstract Button FilterButton { get; }

    /// <summary>Says why there is no card; null while there are some.</summary>
    public abstract string? Notice { get; }

    protected static QVMainShip? Ship => ShipManager.Instance.PlayerShip;
    protected abstract (Label Choice, Label Order) Labels { get; }

    /// <summary>A tab without content is hidden.</summary>
    public abstract bool HasContent(QVMainShip ship);

    public void ReadChoices()
    {
        Choice = Known(Preferences.Current.GetInt(choiceKey));
        IsDescending = Preferences.Current.GetInt(orderKey) == 1;
        ShowChoices();
    }

    /// <param name="keep">
    /// A choice from the list is saved; a step to the next one lasts only as long as the scene.
    /// </param>
    public void Choose(int choice, bool keep)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Choice = Known(choice);
        ShowChoices();
        Arrange();
        if (keep) Keep(choiceKey, choice);
    }

    /// <summary>Filters and sorts the cards again.</summary>
    protected abstract void Arrange();

    protected void ReverseOrder()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        IsDescending = !IsDescending;
        ShowChoices();
        Arrange();
        Keep(orderKey, IsDescending ? 1 : 0);
    }

    private int Known(int choice) => Enum.IsDefined(choices, choice) ? choice : 0;

    private void ShowChoices()
    {
        Labels.Choice.Text = Enum.GetName(choices, Choice)!.Translate();
        Labels.Order.Text = (IsDescending ? "DSC" : "ASC").Translate();
    }

    private static void Keep(string name, int value)
    {
        Preferences.Current.SetInt(name, value);
        Preferences.Current.Save();
    }
}
