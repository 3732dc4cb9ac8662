namespace Kestova.Game.Core;

/// <summary>A list of records that the profile keeps as a JSON array.</summary>
public static class StoredList
{
    public static List<T> Read<T>(string key) => DataStorage.GetObject<List<T>>(key, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? [];

    /// <summary>An empty list is stored too, so that a restored cloud save replaces a longer one.</summary>
    public static void Write<T>(string key, List<T> records)
    {
        DataStorage.SetString(key, JsonUtil.Serialize(records, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        DataStorage.Save(false);
    }
}
