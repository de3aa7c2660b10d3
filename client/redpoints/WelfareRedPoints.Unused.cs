namespace Ordovan.GameLogic.RedPoint;

// The welfare window shows the marks of the server (RedNoteType) for these pages instead.

/// <summary>The red point of the page with the growth packs.</summary>
public sealed class WelfareGrouthRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_GROUTH, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_GROUTH);

/// <summary>The red point of the page with the weekly packs.</summary>
public sealed class WelfareWeekRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_WEEK, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_WEEK);

/// <summary>The red point of the page with the monthly packs.</summary>
public sealed class WelfareMonthRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_WELFARE_MONTH, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_MONTH);
