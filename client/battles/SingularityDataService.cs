/*
 * Keeps map places in memory by coordinates. Lookups return the stored object itself, so later
 * changes to it show without storing it again. Take copies a table row into an info and derives
 * progress from curStudyValue and finishTimeStamp, which must be set beforehand.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until armies study places on the map.</summary>
public sealed class SingularityDataService : ShellService
{
    public sealed class SingularityInfo
    {
        public int x, y, singularityID, subType, lv, skillCount, curPeople, maxPeople, studyPercent;
        public string nickName = "";
        public float policy, curStudyValue, maxStudyValue, totalStudyValuePerMin;
        public Dictionary<int, int> skillIDList = [];
        public long finishTimeStamp, remainSec;

        /// <summary>Adds what the tables say of its kind and level.</summary>
        public void Take(Dbase_configInfo row, long now)
        {
            const int percent = 100, minute = 60;
            nickName = row.NickNameID;
            singularityID = row.Id;
            subType = row.Type;
            lv = row.Level;
            policy = row.Policy;
            maxStudyValue = row.TotalValue;
            // Guarantees a positive remainSec as divisor; otherwise the three progress values stay
            // as they were.
            if (curStudyValue < maxStudyValue && finishTimeStamp > now)
            {
                remainSec = finishTimeStamp - now;
                // With 400 of 1000 done and 300 seconds left, this gives 600 / 300 * 60 = 120 per
                // minute, and 40 percent below.
                totalStudyValuePerMin = (maxStudyValue - curStudyValue) / remainSec * minute;
                studyPercent = (int)(curStudyValue / maxStudyValue * percent);
            }
            skillCount = row.Skills.Count;
            // The indexer overwrites a repeated id instead of throwing.
            foreach (var skill in row.Skills) skillIDList[skill] = row.SkillLevel;
        }
    }

    readonly Dictionary<(int, int), SingularityInfo> known = [];

    public SingularityInfo? GetSingularityInfo(int x, int y) => known.GetValueOrDefault((x, y));
    public void SetSingularityInfo(int x, int y, SingularityInfo info) => known[(x, y)] = info;
}

/// <summary>A shell: answers empty until armies study places on the map.</summary>
public sealed class SingularityPanelService : ShellService;
