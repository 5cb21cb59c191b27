/*
 * Builds a copy in three passes, since a reference may point to an object that has no copy yet.
 * MakeAll makes the objects and components and records each original with its twin in one
 * dictionary; Fill then carries over the values, and Bind the template listeners, both looking up
 * twins there. How to make and fill a component class is compiled from its Member table on first
 * use and cached. Copy finally hands the finished tree to a parent.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;

namespace Quorvane.Engine;

/// <summary>
/// Copies a tree of scene objects with what a template can set. References inside
/// the tree point into the copy; listeners added in code and tasks stay behind.
/// </summary>
internal static class Copier
{
    private static readonly ConcurrentDictionary<Type, Plan> Plans = new();

    private sealed record Plan(Func<Component> Make, Action<Component, Component, Dictionary<object, object>>? Copy);

    public static SceneObject Copy(SceneObject source, SceneObject parent, string name, bool active = true)
    {
        var copy = CopyDetached(source, name, []);
        // The argument can only switch the copy off: an inactive source stays inactive. It is set
        // before Adopt, because the copy starts to run there.
        copy.Active &= active;
        parent.Adopt(copy);
        return copy;
    }

    /// <summary>
    /// A copy that runs only once it gets a parent. Also puts the copy of each object and component into <c>copies</c>.
    /// </summary>
    public static SceneObject CopyDetached(SceneObject source, string name, Dictionary<object, object> copies)
    {
        // Pass an empty dictionary: the loops below go over all its entries, so components left
        // from an earlier copy would be filled and bound again.
        var copy = MakeAll(source, copies);
        copy.Name = name;
        foreach (var (from, to) in copies)
        {
            if (from is Component component) Fill(component, (Component)to, copies);
        }
        // Listeners are bound last: values that are filled in must raise no event.
        foreach (var (from, to) in copies)
        {
            if (from is Component { bindings: not null } component) Bind(component, (Component)to, copies);
        }
        return copy;
    }

    private static SceneObject MakeAll(SceneObject source, Dictionary<object, object> copies)
    {
        var copy = SceneObject.Apart(source.Name);
        copies[source] = copy;
        copy.CopyFrom(source);
        foreach (var component in source.components)
        {
            // Without an entry in copies, references to a destroyed component keep pointing at the
            // original.
            if (component.IsDestroyed) continue;
            // If MakePlan throws, the whole copy fails; errors in Fill are only logged.
            var made = Plans.GetOrAdd(component.GetType(), MakePlan).Make();
            copies[component] = made;
            made.Attach(copy);
            copy.components.Add(made);
        }
        if (copy.components.Count > 0) copy.ComponentsChanged();
        for (var i = 0; i < source.childCount; i++) copy.Adopt(MakeAll(source.children[i], copies));
        return copy;
    }

    private static void Fill(Component source, Component copy, Dictionary<object, object> copies)
    {
        try
        {
            copy.CopyFrom(source);
            // MakeAll has already cached this plan. A setter that throws skips the component's
            // remaining members, but the other components are still filled.
            Plans[source.GetType()].Copy?.Invoke(source, copy, copies);
        }
        catch (Exception e)
        {
            Log.Error($"{copy} can't take the values of {source}: {e.Message}", e);
        }
    }

    private static void Bind(Component source, Component copy, Dictionary<object, object> copies)
    {
        copy.bindings = new List<Binding>(source.bindings!.Count);
        foreach (var binding in source.bindings)
        {
            // If button and handler are both in the tree, the copied button calls the copied
            // handler; a handler outside it serves both buttons.
            var own = copies.TryGetValue(binding.Handler, out var handler) ? binding.For((Component)handler) : binding;
            // Kept so that a copy of this copy gets the binding too.
            copy.bindings.Add(own);
            own.Attach(copy);
        }
    }

    private static Plan MakePlan(Type type)
    {
        if (type.GetConstructor(Type.EmptyTypes) == null)
            throw new InvalidOperationException(
                $"A {type.Name} can't be copied: it needs a public constructor without arguments.");
        var make = Expression.Lambda<Func<Component>>(Expression.New(type)).Compile();
        var source = Expression.Parameter(typeof(Component));
        var copy = Expression.Parameter(typeof(Component));
        var copies = Expression.Parameter(typeof(Dictionary<object, object>));
        var from = Expression.Convert(source, type);
        var to = Expression.Convert(copy, type);
        var steps = new List<Expression>();
        // The compiled block assigns in this order, base class members first.
        foreach (var member in Member.Of(type).Where(static m => m.IsCopied).OrderBy(static m => m.Order))
        {
            var value = (Expression)Expression.MakeMemberAccess(from, member.Info);
            // Value types and strings are assigned directly, so references inside a struct still
            // point at the originals.
            if (!value.Type.IsValueType && value.Type != typeof(string))
                value = Expression.Convert(Expression.Call(typeof(Copier), nameof(Counterpart), typeArguments: null,
                    Expression.Convert(value, typeof(object)), copies), value.Type);
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(to, member.Info), value));
        }
        return new Plan(make, steps.Count == 0 ? null
            : Expression.Lambda<Action<Component, Component, Dictionary<object, object>>>(
                Expression.Block(typeof(void), steps), source, copy, copies).Compile());
    }

    /// <summary>
    /// The value that a reference gets in the copy: a thing in the copied tree where possible, a new list for a list,
    /// and the rest as it is.
    /// </summary>
    private static object? Counterpart(object? value, Dictionary<object, object> copies)
    {
        if (value == null) return null;
        if (copies.TryGetValue(value, out var copy)) return copy;
        switch (value)
        {
            case SceneObject or Component or Template or Sprite or Material:
                return value;
            // The clone is shallow, so items with twins are swapped: [A, X, null] with only A in
            // the tree becomes [twin of A, X, null]. Arrays of several dimensions keep their
            // items, as access by one index needs rank 1.
            case Array array:
                var items = (Array)array.Clone();
                for (var i = 0; i < items.Length && items.Rank == 1; i++)
                {
                    if (items.GetValue(i) is { } item && copies.TryGetValue(item, out var own)) items.SetValue(own, i);
                }
                return items;
            // Only an exact List is rebuilt; a class derived from it is shared by source and copy,
            // and so are lists within the list.
            case IList list when value.GetType() is { IsGenericType: true } type
                && type.GetGenericTypeDefinition() == typeof(List<>):
                var made = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list) made.Add(item != null && copies.TryGetValue(item, out var own) ? own : item);
                return made;
            default:
                return value;
        }
    }
}
