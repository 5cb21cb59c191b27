/*
 * Generates the accessors of static partial properties marked [PerSession], each backed by a
 * private static SessionValue field. Initialize picks the marked properties, turns each into text
 * with Write and joins the texts into one source. Write opens the namespace and the types around
 * the property again, outermost first, because the implementing part must sit in the same type as
 * the declaration. StartOf supplies the argument for the field's constructor.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Quorvane.Analyzers;

/// <summary>Writes the bodies of static partial properties marked [PerSession].</summary>
[Generator]
public sealed class PerSessionGenerator : IIncrementalGenerator
{
    /// <summary>
    /// Generated text has no usings, so types are written in full with "global::". The added option
    /// keeps the "?" of nullable reference types, so that both parts of the property agree on the
    /// type.
    /// </summary>
    private static readonly SymbolDisplayFormat TypeFormat =
        SymbolDisplayFormat.FullyQualifiedFormat.AddMiscellaneousOptions(
            SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // One that isn't static gets no body, so the compiler reports it.
        var properties = context.SyntaxProvider.ForAttributeWithMetadataName("Quorvane.Engine.PerSessionAttribute",
            static (node, _) => node is PropertyDeclarationSyntax property
                && property.Modifiers.Any(SyntaxKind.StaticKeyword),
            static (found, _) => Write(found));
        // Collecting all texts first allows a single AddSource call, as a hint name can be used
        // only once. Generated code has nullable annotations off unless it turns them on itself.
        context.RegisterSourceOutput(properties.Collect(), static (output, all) =>
        {
            if (all.Length > 0) output.AddSource("PerSession.g.cs", "#nullable enable\n" + string.Join("\n", all));
        });
    }

    /// <summary>
    /// The result is a string and not a symbol, since strings compare by content: an edit that
    /// leaves the text the same doesn't make the output step run again.
    /// </summary>
    private static string Write(GeneratorAttributeSyntaxContext found)
    {
        var property = (IPropertySymbol)found.TargetSymbol;
        var text = new StringBuilder();
        // Counts the braces opened around the property, to close as many at the end. For a class
        // within a class within a namespace it reaches 3.
        var depth = 0;
        if (!property.ContainingNamespace.IsGlobalNamespace)
        {
            text.Append($"namespace {property.ContainingNamespace.ToDisplayString()} {{\n");
            depth++;
        }
        foreach (var holder in Holders(property))
        {
            text.Append(
                $"partial {Kind(holder)} {holder.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat)} {{\n");
            depth++;
        }

        var type = property.Type.ToDisplayString(TypeFormat);
        // A property "Gold" gets the field "__Gold", which must not clash with another member of
        // the type.
        var value = "__" + property.Name;
        var modifiers = ((PropertyDeclarationSyntax)found.TargetNode).Modifiers;
        text.Append($"private static readonly global::Quorvane.Engine.SessionValue<{type}> {value} = new({StartOf(found.Attributes[0], property, type)});\n");
        // The modifiers are copied as written, "partial" included, because both parts of a partial
        // property must carry the same ones.
        text.Append(
            $"{string.Join(" ", modifiers.Select(m => m.Text))} {type} {property.Name} {{ get => {value}.Value;");
        if (property.SetMethod is { } set)
        {
            // C# allows a modifier on an accessor only if it is stricter than the property's own.
            // A public property with a private setter gives "private set"; with equal access
            // nothing is written.
            if (set.DeclaredAccessibility != property.DeclaredAccessibility)
                text.Append(' ').Append(SyntaxFacts.GetText(set.DeclaredAccessibility));
            text.Append($" set => {value}.Value = value;");
        }
        return text.Append(" }").Append('}', depth).Append('\n').ToString();
    }

    private static IEnumerable<INamedTypeSymbol> Holders(ISymbol member)
    {
        var holders = new Stack<INamedTypeSymbol>();
        // Goes from the inside out; the stack then hands the types back outermost first, the order
        // in which Write opens them.
        for (var at = member.ContainingType; at != null; at = at.ContainingType) holders.Push(at);
        return holders;
    }

    /// <summary>
    /// A record struct also fits the arms for records and structs, so it has to be tested first.
    /// </summary>
    private static string Kind(INamedTypeSymbol type) => type switch
    {
        { IsRecord: true, IsValueType: true } => "record struct",
        { IsRecord: true } => "record",
        { IsValueType: true } => "struct",
        { TypeKind: TypeKind.Interface } => "interface",
        _ => "class",
    };

    /// <summary>The code that makes the initial value; empty for the type's default.</summary>
    private static string StartOf(AttributeData attribute, IPropertySymbol property, string type)
    {
        // The first From or Start in the attribute decides. From is pasted as code, just as it is;
        // Start becomes a constant cast to the property's type, so 5 on a float gives "static ()
        // => (float)(5)".
        foreach (var argument in attribute.NamedArguments)
        {
            if (argument.Key == "From") return argument.Value.Value as string ?? "";
            if (argument.Key == "Start") return $"static () => ({type})({argument.Value.ToCSharpString()})";
        }
        // The default of a string is null, which a property not marked "?" mustn't return, so it
        // gets a start of its own.
        var isText = property.Type.SpecialType == SpecialType.System_String
            && property.NullableAnnotation != NullableAnnotation.Annotated;
        return isText ? "static () => \"\"" : "";
    }
}
