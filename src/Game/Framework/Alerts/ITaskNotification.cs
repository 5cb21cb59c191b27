/*
 * Contract for a notification that displays the progress of a task.
 */
namespace Quorvane.Game;

public interface ITaskNotification : NotificationInterface
{
    void SetTaskProgress(TaskProgress newTaskProgress);
}
