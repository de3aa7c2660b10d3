/*
 * Searches the compiled methods of the assembly that holds HeroCosts for panel types that call one
 * of its public static methods without being an IFollowsPurse, and fails with their names. The
 * test first collects the metadata tokens of the price methods; ReadsPrices then walks a type and
 * its nested types, and CallsPriceMethod looks for those tokens in the bytes of each method.
 */
using System.Reflection;
using Ordovan.Core.Interface;
using Ordovan.GameLogic.Manager;
using Xunit;

namespace ClientTests.Ui;

public sealed class PurseTests
{
    const BindingFlags AllMembers =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Static
        | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;
    const byte CallInstruction = 0x28;

    /// <summary>
    /// Windows with a price must update with the player's money. Otherwise they still say "too expensive" when the
    /// player has earned enough.
    /// </summary>
    [Fact]
    public void Windows_with_prices_update_with_the_players_money()
    {
        // A token is only unique within one module, so the comparison relies on HeroCosts and the
        // searched types sharing an assembly.
        var prices = typeof(HeroCosts)
            .GetMethods(BindingFlags.Public | BindingFlags.Static)
            .Select(static method => method.MetadataToken)
            .ToHashSet();
        var notUpdated = typeof(HeroCosts)
            .Assembly.GetTypes()
            .Where(type =>
                type.IsAssignableTo(typeof(IPanel)) && !type.IsAssignableTo(typeof(IFollowsPurse)) && ReadsPrices(type)
            )
            .Select(static type => type.Name);
        Assert.Empty(notUpdated);

        // Bodies of lambdas can end up in nested types, so the search has to go down through them.
        bool ReadsPrices(Type type) =>
            type.GetMethods(AllMembers).Any(CallsPriceMethod) || type.GetNestedTypes(AllMembers).Any(ReadsPrices);
        // A call is one byte followed by a four-byte token. Stopping four bytes before the end
        // keeps that read in range: a body of 6 bytes is tried at positions 0 and 1. A method
        // without a body, such as an abstract one, counts as no call.
        bool CallsPriceMethod(MethodInfo method) =>
            method.GetMethodBody()?.GetILAsByteArray() is { } instructions
            && Enumerable
                .Range(0, Math.Max(0, instructions.Length - 4))
                .Any(position =>
                    instructions[position] == CallInstruction
                    && prices.Contains(BitConverter.ToInt32(instructions, position + 1))
                );
    }
}
