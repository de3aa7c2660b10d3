/*
 * Checks the log file: which lines reach it, how it stays small and how secrets are masked.
 * LogHelper is static, so each test starts it with its own random file and clears it before that
 * file is read or deleted.
 */
using Ordovan.Launch.Helpers;
using Xunit;

namespace ClientTests.Core;

public class LogHelperTests : ClientTest
{
    readonly string path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    public override void Dispose()
    {
        base.Dispose();
        LogHelper.Clear();
        File.Delete(path);
    }

    string[] Lines()
    {
        LogHelper.Clear();
        return File.ReadAllLines(path);
    }

    [Fact]
    public void Repeated_lines_are_dropped_separately_for_each_log_level()
    {
        Expect("same");
        LogHelper.InitSystem(path, maxLines: 100);

        LogHelper.LogWarning("sa", "me");
        LogHelper.LogError("same");
        LogHelper.LogWarning("same");
        LogHelper.LogWarning("other ", 1, true, null, 0.5f);
        LogHelper.LogWarning("same");
        LogHelper.LogWarning();
        LogHelper.Log("only kept in memory");

        // The error has a level of its own, so it isn't a repeat. The second warning "same" is
        // dropped, but the one after "other" is kept, because only the line just before counts.
        // The empty call writes nothing.
        Assert.Equal(["same", "same", "other 1True0.5", "same"], Lines().Select(l => l[(l.IndexOf(']') + 1)..]));
        Assert.Single(LogHelper.NormalLogList);
    }

    [Fact]
    public void A_full_file_is_written_over_from_its_start()
    {
        LogHelper.InitSystem(path, maxLines: 2);

        for (var i = 0; i < 5; i++)
            LogHelper.LogWarning("line ", i);

        // With a limit of 2 the file grows to four lines, and the fifth replaces the first.
        Assert.EndsWith("line 4", Lines()[0]);
        Assert.Equal(4, Lines().Length);
    }

    [Fact]
    public void Secrets_are_hidden_in_the_log()
    {
        LogHelper.InitSystem(path, maxLines: 100);
        LogHelper.Hide("geheim?1");

        LogHelper.LogWarning("GET /login?p=", "geheim?1", "&x");

        Assert.EndsWith("GET /login?p=***&x", Lines().Single());
        // The list in memory must hide the secret as well.
        Assert.DoesNotContain("geheim", LogHelper.WarningLogList.Single());
    }
}
