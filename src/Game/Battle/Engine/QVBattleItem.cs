namespace Quorvane.Game;

/// <summary>Items that a battle can use up.</summary>
public partial class QVBattleItem : QVItem;
