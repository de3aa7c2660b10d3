/*
 * Runs one countdown to the role's finish time that drives both label and bar, with the bar
 * measured against a total computed once at the start.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The progress of the running research, as a remaining time and a bar.</summary>
static class ResearchClock
{
    public static void Start(CText time, Slider bar, ScieTechInfo research)
    {
        var role = API.Role;
        // Types count from 1, so type 1 reads entry 0.
        var branchSpeed = role.QueryPropInt(Research.SpeedOfBranches[research.Type - 1]);
        var totalSeconds = (float)Research.Seconds(research.Level, role.STAllSpeedAdd + branchSpeed);
        Countdown.Start(
            time,
            role.STFinishTime,
            () =>
            {
                time.text = "";
                bar.Value = 1;
            },
            remainingSeconds =>
            {
                time.text = Countdown.Write(remainingSeconds);
                // With 30 of 120 seconds left the bar shows 0.75; more time left than the total
                // would go negative, so it stays at 0.
                bar.Value = Math.Clamp(1 - remainingSeconds / totalSeconds, 0, 1);
            }
        );
    }
}
