using System.Reflection;
using Ordovan.Core.Interface;
using Ordovan.GameLogic.Manager;
using Xunit;

namespace ClientTests.Ui;

public sealed class PurseTests
{
    const BindingFlags All =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Static
        | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;
    const byte Call = 0x28;

    /// <summary>
    /// Windows with a price must update with the player's money. Otherwise they still say "too expensive" when the
    /// player has earned enough.
    /// </summary>
    [Fact]
    public void Windows_with_prices_update_with_the_players_money()
    {
        var prices = typeof(HeroCosts)
            .GetMethods(BindingFlags.Public | BindingFlags.Static)
            .Select(static method => method.MetadataToken)
            .ToHashSet();
        var still = typeof(HeroCosts)
            .Assembly.GetTypes()
            .Where(type =>
                type.IsAssignableTo(typeof(IPanel)) && !type.IsAssignableTo(typeof(IFollowsPurse)) && Asks(type)
            )
            .Select(static type => type.Name);
        Assert.Empty(still);

        bool Asks(Type type) => type.GetMethods(All).Any(Calls) || type.GetNestedTypes(All).Any(Asks);
        bool Calls(MethodInfo method) =>
            method.GetMethodBody()?.GetILAsByteArray() is { } code
            && Enumerable
                .Range(0, Math.Max(0, code.Length - 4))
                .Any(at => code[at] == Call && prices.Contains(BitConverter.ToInt32(code, at + 1)));
    }
}
