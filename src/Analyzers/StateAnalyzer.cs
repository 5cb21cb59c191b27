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
    private static readonly DiagnosticDescriptor Time = new("QV0002", "Time from elsewhere than the clock",
        "'{0}' can't be set by tests and replays: ask Clock.Current", "Quorvane", DiagnosticSeverity.Error, true);
    private static readonly DiagnosticDescriptor Static = new("QV0003", "Changing state outside the session",
        "'{0}' would be shared by all games, tests and replays: mark it [PerSession]", "Quorvane", DiagnosticSeverity.Error, true);

    private static readonly ImmutableHashSet<string> Clocks =
        ["System.DateTime.Now", "System.DateTime.UtcNow", "System.DateTime.Today", "System.DateTimeOffset.Now", "System.DateTimeOffset.UtcNow",
         "System.Environment.TickCount", "System.Environment.TickCount64"];

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Time, Static];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(start =>
        {
            if (start.Compilation.AssemblyName is not ("Quorvane.Game" or "Quorvane.Screens")) return;
            start.RegisterSyntaxNodeAction(CheckTime, SyntaxKind.SimpleMemberAccessExpression);
            start.RegisterSymbolAction(CheckState, SymbolKind.Field, SymbolKind.Property);
        });
    }

    private static void CheckTime(SyntaxNodeAnalysisContext context)
    {
        var access = (MemberAccessExpressionSyntax)context.Node;
        // Cheap first: only a few names can be meant.
        if (access.Name.Identifier.ValueText is not ("Now" or "UtcNow" or "Today" or "TickCount" or "TickCount64")) return;
        var symbol = context.SemanticModel.GetSymbolInfo(access, context.CancellationToken).Symbol;
        if (symbol != null && Clocks.Contains(symbol.ToDisplayString())) context.ReportDiagnostic(Diagnostic.Create(Time, access.GetLocation(), access));
    }

    private static void CheckState(SymbolAnalysisContext context)
    {
        var kept = context.Symbol switch
        {
            IFieldSymbol { IsStatic: true, IsConst: false, IsReadOnly: false } field => !field.GetAttributes().Any(a => a.AttributeClass?.Name == "ThreadStaticAttribute"),
            // Only a property with a field of its own keeps anything.
            IPropertySymbol { IsStatic: true, SetMethod: not null } property =>
                property.ContainingType.GetMembers().OfType<IFieldSymbol>().Any(f => SymbolEqualityComparer.Default.Equals(f.AssociatedSymbol, property)),
            _ => false,
        };
        if (kept) context.ReportDiagnostic(Diagnostic.Create(Static, context.Symbol.Locations[0], context.Symbol.Name));
    }
}
