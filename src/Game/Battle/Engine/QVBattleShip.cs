namespace Quorvane.Game;

/// <summary>A ship as it fights: a copy of its own, with rooms, crew and items that a battle changes.</summary>
public partial class QVBattleShip : QVShip;
