namespace Quorvane.Screens;

/// <summary>Which side's gains or losses a line of the log shows. The first two look the same.</summary>
public enum Spoils { Hidden, None, AttackerWin, AttackerLoss, DefenderWin, DefenderLoss }
