namespace Ordovan.GameLogic.Define;

/// <summary>What a payment message to the server is about.</summary>
public enum ChargeNetStateType { CS_PAY_EXCHANGE_ITEM_CARD = 10, CS_BUY_PLUS_ITEM = 13, CS_REFRESH_PlUS_ITEM = 14, CS_DELETE_ACCOUNT = 30 }

/// <summary>What its answer is about.</summary>
public enum PayShopCallBack { REFRESH_ADD_ITEM_MALL = 9, SC_DELETE_ACCOUNT = 30 }
