using System.Collections.Generic;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Quorvane.Analyzers;

/// <summary>Writes the bodies of properties marked [PerSession].</summary>
[Generator]
public sealed class PerSessionGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var properties = context.SyntaxProvider.ForAttributeWithMetadataName("Quorvane.Engine.PerSessionAttribute",
            static (node, _) => node is PropertyDeclarationSyntax,
            static (found, _) => Describe(found));
        context.RegisterSourceOutput(properties, static (output, property) => output.AddSource(property.File, property.Text));
    }

    private static (string File, string Text) Describe(GeneratorAttributeSyntaxContext found)
    {
        var property = (IPropertySymbol)found.TargetSymbol;
        var type = property.Type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat.WithMiscellaneousOptions(
            SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier | SymbolDisplayMiscellaneousOptions.UseSpecialTypes |
            SymbolDisplayMiscellaneousOptions.EscapeKeywordIdentifiers));
        var start = "";
        foreach (var argument in found.Attributes[0].NamedArguments)
        {
            if (argument.Key == "From") start = argument.Value.Value as string ?? "";
            else if (argument.Key == "Start") start = $"static () => ({type}){argument.Value.ToCSharpString()}";
        }
        if (start.Length == 0 && property.Type.SpecialType == SpecialType.System_String && property.NullableAnnotation != NullableAnnotation.Annotated)
            start = "static () => \"\"";

        var text = new StringBuilder("#nullable enable\n");
        var space = property.ContainingNamespace;
        if (!space.IsGlobalNamespace) text.Append("namespace ").Append(space.ToDisplayString()).Append(";\n");
        var outer = new Stack<INamedTypeSymbol>();
        for (var at = property.ContainingType; at != null; at = at.ContainingType) outer.Push(at);
        var name = new StringBuilder();
        foreach (var at in outer)
        {
            var kind = at.IsRecord ? "record" : at.TypeKind == TypeKind.Struct ? "struct" : at.TypeKind == TypeKind.Interface ? "interface" : "class";
            text.Append(at.IsStatic ? "static " : "").Append("partial ").Append(kind).Append(' ').Append(at.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat.WithMemberOptions(SymbolDisplayMemberOptions.None))).Append(" {\n");
            name.Append(at.Name).Append('.');
        }
        var field = "__" + property.Name;
        var declared = (PropertyDeclarationSyntax)found.TargetNode;
        var modifiers = string.Join(" ", declared.Modifiers.Select(m => m.Text));
        text.Append($"private static readonly global::Quorvane.Engine.SessionValue<{type}> {field} = new({start});\n");
        text.Append($"{modifiers} {type} {property.Name}\n{{\nget => {field}.Value;\n");
        if (property.SetMethod is { } set)
        {
            var own = set.DeclaredAccessibility == property.DeclaredAccessibility ? "" : SyntaxFacts.GetText(set.DeclaredAccessibility) + " ";
            text.Append($"{own}set => {field}.Value = value;\n");
        }
        text.Append('}');
        for (var i = 0; i < outer.Count; i++) text.Append("\n}");
        return ((space.IsGlobalNamespace ? "" : space + ".") + name + property.Name + ".g.cs", text.ToString());
    }
}
