/*
 * Searches this assembly by reflection for static methods, public or not, that carry the
 * attribute, and turns each into a delegate; a method whose signature doesn't fit makes
 * CreateDelegate throw.
 */
using System.Reflection;

namespace Quorvane.Server;

/// <summary>Finds the methods that an attribute marks, wherever they are.</summary>
internal static class Marked
{
    public static T[] All<TAttribute, T>() where TAttribute : Attribute where T : Delegate =>
    [
        .. typeof(Marked).Assembly.GetTypes().SelectMany(static type =>
            type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static method => method.IsDefined(typeof(TAttribute)))
            .Select(static method => method.CreateDelegate<T>()),
    ];
}
