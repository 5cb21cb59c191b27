using System.Collections.ObjectModel;

namespace Quorvane.Game;

/// <summary>A crew member of the player's own ship.</summary>
[XmlName("Character")]
public partial class QVMainCharacter : QVCharacter
{
    private QVItem[]? items;

    public QVMainCharacter() => QVMainItems = [];

    /// <summary>What it brought along.</summary>
    [XmlName("Items")]
    public ObservableCollection<QVMainItem> QVMainItems
    {
        get;
        set
        {
            field = value;
            items = null;
            value.CollectionChanged += (_, _) => items = null;
        }
    }

    public override QVItem[] Items => items ??= [.. QVMainItems];

    /// <summary>Enough experience, and a ship that is large enough.</summary>
    public bool CanLevelUp => Xp >= MaxXP && Level < (CharacterDesign?.MaxCharacterLevel ?? 0)
        && Level < CharacterManager.MaxLevelOn(CurrentPlayer.Instance.ShipLevel);
}
