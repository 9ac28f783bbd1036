namespace LocalServer;

/// <summary>What a player does at a table beside winning or losing there.</summary>
[StoredAs("Deed")]
public enum Deed { RollDouble, RollSixes, HitChecker, BlockOpponent, OfferDouble, SendEmote }
