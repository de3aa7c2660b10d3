/*
 * Holds the texts by which the game addresses the platform SDK, and inherits further ones from
 * MethodDefine. The compiler can't check them against the SDK: if a call through AndroidJavaBridge
 * throws, the bridge only logs it and returns a default.
 */
namespace Ordovan.GameLogic.Define;

/// <summary>The names of methods of the platform SDK, in addition to the inherited ones.</summary>
public sealed class AndroidMethodRegister : MethodDefine
{
    /// <summary>
    /// This and the next constant are names of classes, so they fit the className parameter of
    /// AndroidJavaBridge, not its method parameter.
    /// </summary>
    public const string ANDROID_QUORL_ABROAD_UPDATER = "ordovan.sdk.QuorlAbroadUpdater";
    public const string ANDROID_QUORL_CPLATFORMSUPPORT = "ordovan.sdk.CPlatformSupport";
    public const string CHANNEL_CREATE_ORDER_OVERSEA_OFFICAL = "createOrderOverseaOffical";
    /// <summary>
    /// The spelling is part of the name that is sent, so correcting the text here alone would
    /// change which method is requested.
    /// </summary>
    public const string ON_DESTORY_SPLASH = "onDestorySplash";
    public const string CONSUME_HUAWEI_POINT = "ConsumeHuaWeiPoint";
    public const string GET_PRODUCT_PRICE = "GetProductPrice";
    public const string INIT_MOBILE = "initMobile";
    public const string ON_SHOW_REVIEW = "onShowReview";
    public const string INIT_FACEBOOK_SHARE = "initFacebookShare";
    public const string SHARE_FACEBOOK_LOCAL_IMAGE = "shareFacebookLocalImage";
    public const string SET_OVERSEAS_MIGRATION_HOME = "setOverseasMigrationHome";
    public const string GET_SKU_DETAILS = "getSkuDetails";

    // ---------- not in use

    public const string CHANNEL_CREATE_ORDER_NEW = "createOrderNew";
    public const string CHANNEL_CREATE_ORDER_OFFICAL = "createOrderOffical";
    public const string REQUEST_PERMISSION_NEW = "requestPermissionNew";
    public const string SET_SYSTEM_LANGUAGE = "setSystemLanguage";
    public const string SHARE_FACEBOOK_LINK_URL = "shareFacebookLinkUrl";
    public const string ABROAD_CREATE_ORDER = "abroadCreateOrder";
    public const string ABROAD_COLLECT_VIP_LEVEL_UP = "abroadCollectVipLevelUp";
    public const string DO_RESTART_APP = "doRestartApp";
}
