using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Something that a scene has one of: found where its template put it, never made, gone with its scene.
/// </summary>
public abstract class TempSingleton<T> : Component where T : TempSingleton<T>
{
    private static readonly SessionValue<T?> Kept = new();

    public static T? Instance
    {
        get
        {
            if (Kept.Value.IsAlive()) return Kept.Value;
            var found = World.Current.FindAll<T>();
            if (found.Count > 1) Log.Error(SingletonSlot.TooMany);
            Kept.Value = found.FirstOrDefault();
            return Kept.Value;
        }
    }
}
