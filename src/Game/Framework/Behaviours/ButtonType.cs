/*
 * The kinds of thing a ButtonData can stand for; None is 0, so a field left unset holds it.
 */
namespace Quorvane.Game;

public enum ButtonType { None = 0, Room = 1, Character = 2, Module = 3, Item = 4 }
