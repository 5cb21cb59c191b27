/*
 * Decides whether a notification can still be used: a component must be alive and its object
 * active in the scene, anything else need only exist.
 */
using System.Diagnostics.CodeAnalysis;
using Quorvane.Engine;

namespace Quorvane.Game;

public static class NotificationInterfaceExtension
{
    public static bool IsValid([NotNullWhen(true)] this NotificationInterface? notification) =>
        notification is Component component
            ? component.IsAlive() && component.Object.ActiveInScene
            : notification != null;
}
