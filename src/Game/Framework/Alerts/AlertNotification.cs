/*
 * Ties a notification's number to its kind and its scene object, if any.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

public sealed record AlertNotification(int notificationId, SceneObject? notificationObject, AlertType alertType);
