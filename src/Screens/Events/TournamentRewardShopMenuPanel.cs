using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The reward store in a panel of its own.</summary>
public sealed class TournamentRewardShopMenuPanel : MenuPanel;
