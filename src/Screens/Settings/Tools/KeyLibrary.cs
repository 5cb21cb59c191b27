/*
 * Turns selection 1 into Alpha1 and any other number into Alpha4.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

public static class KeyLibrary
{
    public static Key ToKeyCode(int selection) => selection == 1 ? Key.Alpha1 : Key.Alpha4;
}
