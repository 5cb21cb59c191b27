namespace Quorvane.Game;

/// <summary>The outline of a crew figure, which shows its side.</summary>
public enum CharacterPartBorderColor { Black = 0, Green, Red, DarkGreen, Orange, White, Yellow, DarkGrey }
