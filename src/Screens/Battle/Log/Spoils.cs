namespace Quorvane.Screens;

/// <summary>Whose gains or losses a line of the log shows.</summary>
public enum Spoils { Hidden, None, AttackerWin, AttackerLoss, DefenderWin, DefenderLoss }
