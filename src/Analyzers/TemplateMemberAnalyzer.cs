/*
 * Reports public instance members of component classes that hold a component, scene object or
 * template, or an array or List of them, but aren't fields spelled as a template spells them.
 * Initialize looks up the three base types and gives them to Check for each field and property.
 * Check drops members a template doesn't fill, then chooses the advice; without advice there is no
 * report.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>What a template fills is a public field, spelled as the template spells it.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TemplateMemberAnalyzer : DiagnosticAnalyzer
{
    /// <summary>
    /// Check takes the first entry as the base class of the types it looks into, so new entries
    /// belong at the end.
    /// </summary>
    private static readonly string[] Filled =
        ["Quorvane.Engine.Component", "Quorvane.Engine.SceneObject", "Quorvane.Engine.Template"];

    private static readonly DiagnosticDescriptor Rule = new("QV0005", "Member of a template",
        "A template fills '{0}': {1}", "Quorvane", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            // The engine's own widgets have properties, since something happens when they are set.
            if (start.Compilation.AssemblyName is not ("Quorvane.Game" or "Quorvane.Screens")) return;
            // A type the compilation doesn't know stays in the array as null, which keeps the
            // others in their places. Is matches nothing against null.
            var filled = Filled.Select(start.Compilation.GetTypeByMetadataName).ToImmutableArray();
            // Check casts whatever isn't a field to a property, so another kind of symbol added
            // here would break it.
            start.RegisterSymbolAction(member => Check(member, filled), SymbolKind.Field, SymbolKind.Property);
        });
    }

    private static void Check(SymbolAnalysisContext context, ImmutableArray<INamedTypeSymbol?> filled)
    {
        var member = context.Symbol;
        if (member.IsStatic || member.DeclaredAccessibility != Accessibility.Public) return;
        var type = member is IFieldSymbol field ? field.Type : ((IPropertySymbol)member).Type;
        // Only components have members that a template fills; their class comes first.
        var component = filled[0];
        if (!Is(member.ContainingType, component) || !filled.Any(kind => Is(ItemOf(type), kind))) return;
        // The mark takes a member out of the rule before its form or spelling is looked at.
        if (Has(member, "NotCopiedAttribute")) return;
        // A plain property is told to become a field, and a field "Title" to begin with a small
        // letter unless [TemplateName] gives its name in the template. A property that does
        // something when set gets no advice and passes.
        var advice = member switch
        {
            IPropertySymbol when IsPlain(member) => "make it a field",
            IFieldSymbol when char.IsUpper(member.Name[0]) && !Has(member, "TemplateNameAttribute") =>
                "begin it with a small letter",
            _ => null,
        };
        if (advice == null) return;
        context.ReportDiagnostic(Diagnostic.Create(Rule, member.Locations[0], member.Name, advice));
    }

    /// <summary>Nothing happens when it is set, and the template has to set it: "{ get; set; } = null!".</summary>
    private static bool IsPlain(ISymbol member) =>
        member is IPropertySymbol { SetMethod.DeclaredAccessibility: Accessibility.Public } &&
        member.DeclaringSyntaxReferences.FirstOrDefault()?.GetSyntax() is PropertyDeclarationSyntax
        {
            // "null!" parses as an expression with the "!" operator, and it is this operator that
            // is tested for. A property with an initializer has an accessor list, so the list
            // below can't be null; accessors with bodies mean that something happens.
            Initializer.Value.RawKind: (int)SyntaxKind.SuppressNullableWarningExpression,
        } property
            && property.AccessorList!.Accessors.All(static one => one.Body == null && one.ExpressionBody == null);

    private static bool Has(ISymbol member, string attribute) =>
        member.GetAttributes().Any(one => one.AttributeClass?.Name == attribute);

    /// <summary>
    /// Unpacks one level only: "Label[]" and "List&lt;Label&gt;" give Label, while "Label[][]"
    /// gives "Label[]". Other types stand for themselves.
    /// </summary>
    private static ITypeSymbol ItemOf(ITypeSymbol type) => type switch
    {
        IArrayTypeSymbol array => array.ElementType,
        INamedTypeSymbol { TypeArguments.Length: 1, Name: "List" } list => list.TypeArguments[0],
        _ => type,
    };

    /// <summary>
    /// Starts with the type itself and climbs its base classes, so a class counts however far below
    /// Component it is. Interfaces aren't looked at.
    /// </summary>
    private static bool Is(ITypeSymbol? type, INamedTypeSymbol? kind)
    {
        for (; type != null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, kind)) return true;
        }
        return false;
    }
}
