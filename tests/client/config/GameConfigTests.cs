/*
 * Searches the source code of client and server for constants read by name and checks that each of
 * these names has a row in the GameConfig table.
 */
using System.Text.RegularExpressions;
using Ordovan.GameLogic.Manager;
using Ordovan.Lanuch.Serializer;
using TestKit;
using Xunit;

namespace ClientTests.Config;

public sealed partial class GameConfigTests : GameTest
{
    /// <summary>
    /// This matches a call like Setting("Name") or GetGameConfigXyz("Name", and captures the name.
    /// Only names written out as a literal first argument are found.
    /// </summary>
    [GeneratedRegex("""(?:GetGameConfig\w+|\bSetting)\("(\w+)"[,)]""")]
    private static partial Regex Reading();

    /// <summary>A constant that is missing in the table would be read as 0 without any error.</summary>
    [Fact]
    public void Every_constant_that_code_reads_exists_in_the_table()
    {
        StartGame();
        var existingConstants = Tables.Get<GameConfigSerializer>()!.mGameConfigs!.Select(row => row.ID).ToHashSet();
        var usedConstants = new[] { "client", "server" }
            .SelectMany(part =>
                Directory.EnumerateFiles(Path.Combine(GameData.Root, part), "*.cs", SearchOption.AllDirectories)
            )
            .SelectMany(file => Reading().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value)
            .ToHashSet();
        // If the pattern stopped matching, the set would be empty and the next check would pass
        // without testing anything, so a minimum is required.
        Assert.True(usedConstants.Count > 30);
        Assert.Empty(usedConstants.Except(existingConstants));
    }
}
