namespace Quorvane.Game;

/// <summary>One choice of an option list. Its own action runs before the list's.</summary>
public sealed record AlertOptionButton(string buttonText, Action? onClickAction = null, bool interactable = true);
