/*
 * Enforces two rules in the engine, game and screens assemblies: time comes from the game's clock,
 * and static state that can change stays in the session. CheckTime looks at identifiers and
 * reports those that resolve to an entry of Clocks, except in the engine's own Time and Host
 * folders. CheckState looks at static fields, properties and events, and isn't registered for the
 * engine.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Quorvane.Analyzers;

/// <summary>The game has one clock, and keeps what can change in its session.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class StateAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Time = new("QV0002", "Time that doesn't come from the clock",
        "'{0}' can't be set by tests and replays: use Clock.Current", "Quorvane", DiagnosticSeverity.Error,
        isEnabledByDefault: true);
    private static readonly DiagnosticDescriptor Static = new("QV0003", "Mutable state outside the session",
        "'{0}' would be shared by all games, tests and replays: make it a [PerSession] static partial property",
        "Quorvane", DiagnosticSeverity.Error, isEnabledByDefault: true);

    /// <summary>
    /// Entries must match what ToDisplayString gives for the symbol: namespace, type and member.
    /// The last word of a new entry also has to join the names tested first in CheckTime, or the
    /// entry is never looked up.
    /// </summary>
    private static readonly ImmutableHashSet<string> Clocks =
    [
        "System.DateTime.Now", "System.DateTime.UtcNow", "System.DateTime.Today", "System.DateTimeOffset.Now",
        "System.DateTimeOffset.UtcNow", "System.Environment.TickCount", "System.Environment.TickCount64",
        "System.Diagnostics.Stopwatch"
    ];

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Time, Static];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            var project = start.Compilation.AssemblyName;
            if (project is not ("Quorvane.Engine" or "Quorvane.Game" or "Quorvane.Screens")) return;
            start.RegisterSyntaxNodeAction(CheckTime, SyntaxKind.IdentifierName);
            if (project != "Quorvane.Engine")
                start.RegisterSymbolAction(CheckState, SymbolKind.Field, SymbolKind.Property, SymbolKind.Event);
        });
    }

    private static void CheckTime(SyntaxNodeAnalysisContext context)
    {
        var name = (IdentifierNameSyntax)context.Node;
        // The cheap test first: only a few names matter.
        if (name.Identifier.ValueText is not ("Now" or "UtcNow" or "Today" or "TickCount" or "TickCount64"
                or "Stopwatch"))
            return;
        // Comes after the test of the name, so that paths are compared only for the few
        // identifiers that pass it.
        if (BelongsToTheClock(context)) return;
        // In "DateTime.UtcNow" the node is just "UtcNow", and the semantic model makes it
        // "System.DateTime.UtcNow". A member called Now on some other type resolves to another
        // name and passes.
        var symbol = context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol?.ToDisplayString();
        if (symbol != null && Clocks.Contains(symbol))
            context.ReportDiagnostic(Diagnostic.Create(Time, name.GetLocation(), symbol));
    }

    private static bool BelongsToTheClock(SyntaxNodeAnalysisContext context)
    {
        if (context.Compilation.AssemblyName != "Quorvane.Engine") return false;
        // With one kind of slash, "src\Engine\Time\Clock.cs" and "src/Engine/Time/Clock.cs" match
        // the same folders. Moving or renaming these folders ends their exemption.
        var path = context.Node.SyntaxTree.FilePath.Replace('\\', '/');
        return path.Contains("/Engine/Time/") || path.Contains("/Engine/Host/");
    }

    private static void CheckState(SymbolAnalysisContext context)
    {
        // "static int Count { get; set; }" is kept, because the compiler makes a field associated
        // with it. A property with its own accessor bodies has no such field, and neither has a
        // [PerSession] one, whose generated accessors go through a readonly field. An event counts
        // only if the compiler writes its add method, as then it stores its handlers itself.
        var kept = context.Symbol switch
        {
            IFieldSymbol { IsStatic: true, IsConst: false, IsReadOnly: false } field =>
                !field.GetAttributes().Any(a => a.AttributeClass?.Name == "ThreadStaticAttribute"),
            // Only a property with a backing field stores anything.
            IPropertySymbol { IsStatic: true, SetMethod: not null } property =>
                property.ContainingType.GetMembers().OfType<IFieldSymbol>()
                    .Any(f => SymbolEqualityComparer.Default.Equals(f.AssociatedSymbol, property)),
            IEventSymbol { IsStatic: true, AddMethod.IsImplicitlyDeclared: true } => true,
            _ => false,
        };
        if (kept) context.ReportDiagnostic(Diagnostic.Create(Static, context.Symbol.Locations[0], context.Symbol.Name));
    }
}
